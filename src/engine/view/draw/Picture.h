#pragma once

#include <cstddef>
#include <cstdint>
#include <expected>
#include <filesystem>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace engine
{

/// Pixels in memory: rows from the top, four bytes each (red, green, blue, alpha), colours multiplied by alpha.
struct Picture
{
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels;

    Picture() = default;
    Picture(int width, int height) : width(width), height(height), pixels(std::size_t(width) * height * 4) {}

    std::uint8_t* At(int x, int y) { return &pixels[(std::size_t(y) * width + x) * 4]; }
    const std::uint8_t* At(int x, int y) const { return &pixels[(std::size_t(y) * width + x) * 4]; }

    /// Reads the bytes of a PNG or JPEG file. May run on any thread. Fails with what is wrong with them.
    static std::expected<Picture, std::string> Decode(std::span<const std::byte> file);
    /// Width and height as the file's head tells them; nothing when it does not.
    static std::optional<std::pair<int, int>> SizeOf(std::span<const std::byte> file);

    /// False when the file could not be written.
    bool SavePng(const std::filesystem::path& path) const;
};

} // namespace engine

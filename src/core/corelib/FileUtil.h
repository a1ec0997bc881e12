#pragma once

#include <string>
#include <string_view>

struct FileUtil
{
    /// The whole file. Throws a std::runtime_error when it is missing or unreadable.
    static std::string Read(const std::string& path);

    /// Replaces the file so that a failure, a full disk or a power cut at any moment leaves the old content or the new
    /// one, whole. False when it left the old one. One writer for a path at a time.
    [[nodiscard]] static bool WriteSafely(const std::string& path, std::string_view bytes);

    /// The same for a second copy: it does not wait for the disk, so a power cut may take the file.
    [[nodiscard]] static bool WriteCopy(const std::string& path, std::string_view bytes);

    /// The text of a gzip file. Throws a std::runtime_error when it is missing, unreadable or not gzip.
    static std::string LoadFromCompressedFile(const std::string& filePath);

    /// The text inside gzip bytes. Throws std::runtime_error when they are not gzip.
    static std::string LoadFromCompressedJson(std::string_view content);
};

#include "core/corelib/GZipUtil.h"

#include <libdeflate.h>
#include <new>
#include <stdexcept>

namespace
{
// No file of ours is nearly as long. A small one can be made to inflate to thousands of times its size.
constexpr std::size_t largest = 256 << 20;

// Other bytes after the last member are passed over, as gzip readers do.
bool StartsMember(std::string_view data)
{
    return data.starts_with("\x1f\x8b");
}

// A stream ends with the length of its last member. It may be damaged or stand for only one of several members, so it
// is a guess, and a small file cannot ask for a huge buffer with it: what is longer than that grows step by step.
std::size_t GuessLength(std::string_view data)
{
    constexpr std::size_t usualRatio = 64;
    std::uint32_t length = 0;
    for (const char c : data.substr(data.size() - std::min<std::size_t>(data.size(), 4)))
        length = length >> 8 | static_cast<std::uint32_t>(static_cast<std::uint8_t>(c)) << 24;
    return std::min(std::clamp<std::size_t>(length, data.size(), data.size() * usualRatio), largest);
}
} // namespace

std::string GZipUtil::Decompress(std::string_view data, std::size_t spare)
{
    if (!StartsMember(data))
        throw std::runtime_error("data is not gzip");
    const std::unique_ptr<libdeflate_decompressor, decltype(&libdeflate_free_decompressor)> decompressor(
        libdeflate_alloc_decompressor(), &libdeflate_free_decompressor);
    if (!decompressor)
        throw std::bad_alloc();

    std::string content;
    std::size_t room = GuessLength(data);
    content.reserve(room + spare);
    while (StartsMember(data))
    {
        const std::size_t done = content.size();
        std::size_t read = 0;
        std::size_t written = 0;
        libdeflate_result result = LIBDEFLATE_BAD_DATA;
        const auto inflate = [&](char* buffer, std::size_t)
        {
            result = libdeflate_gzip_decompress_ex(decompressor.get(), data.data(), data.size(), buffer + done,
                                                   room - done, &read, &written);
            return result == LIBDEFLATE_SUCCESS ? done + written : done;
        };
        // Filled in place, because clearing the buffer first would cost as much as a good part of the inflating.
        content.resize_and_overwrite(room, inflate);
        if (result == LIBDEFLATE_SUCCESS)
            data.remove_prefix(read);
        else if (result != LIBDEFLATE_INSUFFICIENT_SPACE)
            throw std::runtime_error("gzip data is damaged");
        else if (room < largest)
            room = std::min(room * 2, largest);
        else
            throw std::runtime_error("gzip data is too large");
    }
    return content;
}

#pragma once

#include <string>
#include <string_view>

struct GZipUtil
{
    /// The whole content of a gzip stream, of all its members when it has several. Throws std::runtime_error when the
    /// data is not valid gzip, or inflates to more than 256 MB. `spare` is how many bytes the caller is going to
    /// append.
    static std::string Decompress(std::string_view data, std::size_t spare = 0);
};

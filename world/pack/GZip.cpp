/*
 * Compresses a text in one call into a buffer as large as the result can get, then cuts the buffer
 * down to the bytes written.
 */
#include "world/pack/GZip.h"

#include <libdeflate.h>

namespace pack
{

std::string GZip(std::string_view content)
{
    constexpr int Level = 9;
    const std::unique_ptr<libdeflate_compressor, decltype(&libdeflate_free_compressor)> compressor(
        libdeflate_alloc_compressor(Level), libdeflate_free_compressor);
    std::string bytes(libdeflate_gzip_compress_bound(compressor.get(), content.size()), '\0');
    bytes.resize(
        libdeflate_gzip_compress(compressor.get(), content.data(), content.size(), bytes.data(), bytes.size()));
    return bytes;
}

} // namespace pack

/*
 * Opens a ZIP archive over bytes in memory through libzip and reads single files from it whole. If
 * opening fails, _zip stays null, _error holds the message and Read returns nothing.
 */
#include "engine/view/asset/Archive.h"

#include <zip.h>

namespace engine
{

Archive::Archive(std::string_view bytes)
{
    zip_error_t error;
    zip_error_init(&error);
    // The 0 keeps libzip from freeing the bytes, which it does not copy.
    zip_source_t* source = zip_source_buffer_create(bytes.data(), bytes.size(), 0, &error);
    _zip = source ? zip_open_from_source(source, ZIP_RDONLY, &error) : nullptr;
    if (!_zip)
    {
        _error = zip_error_strerror(&error);
        // Only a successful open takes over the source.
        if (source)
            zip_source_free(source);
    }
    zip_error_fini(&error);
}

Archive::~Archive()
{
    if (_zip)
        zip_discard(_zip);
}

std::optional<std::string> Archive::Read(const std::string& file) const
{
    constexpr zip_uint64_t Largest = 256 << 20;

    zip_stat_t facts;
    // The size is checked before the string is allocated; the limit is 256 MiB.
    if (!_zip || zip_stat(_zip, file.c_str(), 0, &facts) != 0 || !(facts.valid & ZIP_STAT_SIZE) || facts.size > Largest)
        return std::nullopt;
    zip_file_t* open = zip_fopen(_zip, file.c_str(), 0);
    if (!open)
        return std::nullopt;
    std::string bytes(facts.size, '\0');
    const bool whole = zip_fread(open, bytes.data(), bytes.size()) == zip_int64_t(bytes.size());
    // Reading past the end is what makes the archive compare its checksum.
    char more;
    const bool right = whole && zip_fread(open, &more, 1) == 0;
    zip_fclose(open);
    if (!right)
        return std::nullopt;
    return bytes;
}

} // namespace engine

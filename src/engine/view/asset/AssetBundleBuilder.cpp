/*
 * Writes assets and their table of contents into a ZIP archive in memory with libzip. Add collects
 * entries and contents in two parallel lists, and Build passes them to a Writer, the table of
 * contents first. The Writer only refers to the contents until Finish closes the archive and reads
 * the result back. A fixed date on the files keeps the time of building out of the bytes.
 */
#include "engine/view/asset/AssetBundleBuilder.h"

#include "engine/base/Json.h"

#include <mutex>
#include <stdexcept>
#include <zip.h>

namespace engine
{

namespace
{

/// An archive in memory. Throws a std::runtime_error when there is none to be had.
zip_t* BeginArchive(zip_source_t* target)
{
    zip_error_t error;
    zip_error_init(&error);
    zip_t* archive = target ? zip_open_from_source(target, ZIP_TRUNCATE, &error) : nullptr;
    // Copied before zip_error_fini, which releases the text.
    const std::string reason = archive ? "" : zip_error_strerror(&error);
    zip_error_fini(&error);
    if (!archive)
    {
        // The archive takes over the target only when opening succeeds, so after a failure it has
        // to be freed here.
        zip_source_free(target);
        throw std::runtime_error("cannot begin a ZIP archive: " + reason);
    }
    return archive;
}

zip_source_t* NewTarget()
{
    return zip_source_buffer_create(nullptr, 0, 0, nullptr);
}

class Writer
{
public:
    Writer()
    {
        // At its first archive the library works out what it needs of a target. A second thread that comes meanwhile
        // would find its own target read-only.
        static std::once_flag first;
        std::call_once(first, [] { zip_discard(BeginArchive(NewTarget())); });

        _target = NewTarget();
        _zip = BeginArchive(_target);
        zip_source_keep(_target); // the archive lets go of it when it is closed
    }
    ~Writer()
    {
        // Still set when Finish was not reached or closing failed: libzip then leaves the archive
        // open, and it has to be discarded.
        if (_zip)
            zip_discard(_zip);
        zip_source_free(_target);
    }

    /// The content has to stay until Finish.
    void Add(const std::string& name, std::string_view content, bool compresses)
    {
        // The final 0 leaves the bytes with the caller: libzip neither copies nor frees them.
        zip_source_t* source = zip_source_buffer(_zip, content.data(), content.size(), 0);
        const zip_int64_t index = source ? zip_file_add(_zip, name.c_str(), source, ZIP_FL_ENC_UTF_8) : -1;
        // As with the target, the archive owns the source only once adding has succeeded.
        if (index < 0)
        {
            zip_source_free(source);
            throw std::runtime_error("cannot add " + name + " to a bundle: " + zip_strerror(_zip));
        }
        // A DOS date has the day in bits 0 to 4, the month in bits 5 to 8 and the years since 1980
        // above: 1 << 5 | 1 is month 1, day 1, year 0.
        constexpr zip_uint16_t FirstOfJanuary1980 = 1 << 5 | 1;
        zip_file_set_dostime(_zip, zip_uint64_t(index), 0, FirstOfJanuary1980, 0);
        zip_set_file_compression(_zip, zip_uint64_t(index), compresses ? ZIP_CM_DEFLATE : ZIP_CM_STORE, 0);
    }

    std::string Finish()
    {
        // Compressing and writing happen here, not in Add. Success also frees the archive, so the
        // pointer is cleared to keep the destructor from discarding it again.
        if (zip_close(_zip) != 0)
            throw std::runtime_error(std::string("cannot write a ZIP archive: ") + zip_strerror(_zip));
        _zip = nullptr;
        zip_stat_t facts;
        zip_source_stat(_target, &facts);
        std::string bytes(facts.size, '\0');
        zip_source_open(_target);
        zip_source_read(_target, bytes.data(), bytes.size());
        zip_source_close(_target);
        return bytes;
    }

private:
    zip_source_t* _target;
    zip_t* _zip;
};

} // namespace

void AssetBundleBuilder::Add(AssetType type, AssetIndex::Entry entry, std::string bytes, std::string_view extension)
{
    entry.type = NameOf(type);
    entry.file = entry.name + std::string(extension);
    // Both lists grow together, since Build pairs them by position.
    _index.assets.push_back(std::move(entry));
    _contents.push_back(std::move(bytes));
}

std::string AssetBundleBuilder::Build() const
{
    // Declared before the writer and kept to the end, because the archive reads it only in Finish.
    const std::string index = WriteJson(_index);
    Writer writer;
    writer.Add(AssetIndex::FileName, index, true);
    for (std::size_t i = 0; i < _contents.size(); ++i)
    {
        const std::string& file = _index.assets[i].file;
        // These formats are compressed already, so deflating them again would cost time and gain
        // next to nothing.
        const bool isCompressed = file.ends_with(".png") || file.ends_with(".jpg") || file.ends_with(".ogg");
        writer.Add(file, _contents[i], !isCompressed);
    }
    return writer.Finish();
}

} // namespace engine

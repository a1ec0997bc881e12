// What a new player downloads before the first page, and what it consists of.   bench_first_download [CONTENT]
// Stands on: resources

#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "engine/base/Json.h"
#include "resources/AssetBundleData.h"

#include <fmt/format.h>

namespace
{

/// The packer's own notes: the catalog does not tell the bundles' names.
struct Notes : Record
{
    // Has no fields, because only the bundles' names are needed, and those are the keys of the
    // map.
    struct Bundle : Record
    {
        FIELDS(Record)
    };
    std::map<std::string, Bundle> bundles;
    FIELDS(Record, bundles)
};

// No beginning in the list is the start of another, so their order does not matter; a name that
// fits none counts as a picture. The results point at string literals, which is why they can serve
// as map keys without being copied.
std::string_view KindOf(std::string_view name)
{
    using Kind = std::pair<std::string_view, std::string_view>;
    for (const auto& [beginning, kind] :
         {Kind("raw/movie/", "movies"), Kind("common/movie/", "movies"), Kind("misc/audio/", "sounds"),
          Kind("misc/prefabs/", "layouts"), Kind("common/prefabs/", "layouts"), Kind("misc/story/", "stories")})
        if (name.starts_with(beginning))
            return kind;
    return "pictures";
}

} // namespace

int main(int count, char** arguments)
{
    // The default is relative to the directory from which the program is started.
    const std::string content = count > 1 ? arguments[1] : "build/content";
    Notes notes;
    if (const std::string error = ReadJson(FileUtil::Read(content + "/packed.json"), notes); !error.empty())
        throw std::runtime_error(error);
    AssetBundleCatalog catalog;
    for (const auto& version : std::filesystem::directory_iterator(content + "/resource"))
        catalog = ReadCatalog(FileUtil::Read(version.path() / "Android/catalog.bytes"));

    double first = 0;
    double all = 0;
    std::map<std::string_view, double> kinds;
    for (const auto& [name, bundle] : notes.bundles)
    {
        // The catalog is keyed by the hash of the name. `at` throws for a bundle that the catalog
        // lacks, so the sums cannot silently leave one out.
        const AssetBundleData& row = catalog.at(CryptoUtil::AssetBundleNameToHash(name));
        const double megabytes = row.fileSize / 1e6;
        all += megabytes;
        // Only rows with location 1 belong to the first download; the others count in `all` alone.
        // A bundle of 3,000,000 bytes with location 1 adds 3 MB to `all`, to `first` and to its
        // kind.
        if (row.location != 1)
            continue;
        first += megabytes;
        kinds[KindOf(name)] += megabytes;
    }
    fmt::print("the first download: {:.1f} MB of {:.1f} MB (at most 25)\n", first, all);
    for (const auto& [kind, megabytes] : kinds)
        fmt::print("of it {}: {:.1f} MB\n", kind, megabytes);
}

#pragma once

#include "resources/AssetBundleData.h"

#include <filesystem>
#include <set>

namespace pack
{

/// The stored names of the bundles in the app package.
struct PackageList : Record
{
    std::vector<std::string> data;

    FIELDS(Record, data)
};

/// What the game's server says of the versions that it has.
struct Versions : Record
{
    std::string resourceVersion;
    std::string masterVersion;
    std::string androidCatalogHash;
    std::string allByteHash;

    FIELDS(Record, resourceVersion, masterVersion, androidCatalogHash, allByteHash)
};

/// The catalog's row of a bundle, without its flags; its bytes are scrambled as they are stored.
AssetBundleData Scramble(std::string_view bundleName, std::string& bytes, int scrambledBytes);

/// Writes a file in one step, so that a server reading it meanwhile gets the old or the new one, whole. Leaves it alone
/// when it has this content already.
void WriteFile(const std::filesystem::path& path, std::string_view bytes);

/// The same, with its hash in another file beside it. Returns the hash.
std::string WriteWithHash(const std::filesystem::path& path, std::string_view bytes);

/// Makes `copy` the same file as `original`, without taking room where that can be had.
void LinkFile(const std::filesystem::path& original, const std::filesystem::path& copy);

/// Removes the files below a folder whose paths in it are not in the list.
void RemoveOthers(const std::filesystem::path& folder, const std::set<std::string>& keep);

} // namespace pack

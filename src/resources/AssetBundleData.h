#pragma once

#include "engine/base/Record.h"

#include <map>

/// A row of the catalog: one bundle as the server has it. Bundles go by their stored names here.
struct AssetBundleData : Record
{
    std::string assetBundleName;
    std::string fileContentHash; // of the unscrambled bytes
    int fileSize = 0;
    int location = 0; // 1: downloaded before the game begins
    int streaming = 0;
    FIELDS(Record, assetBundleName, fileContentHash, fileSize, location, streaming)
};

struct AssetBundleDataList : Record
{
    std::vector<AssetBundleData> data;
    FIELDS(Record, data)
};

/// By stored name.
using AssetBundleCatalog = std::map<std::string, AssetBundleData, std::less<>>;

/// From a gzip file. Throws std::runtime_error when it is damaged; rows without a stored name are skipped.
AssetBundleCatalog ReadCatalog(std::string_view file);

/// The list of the bundles that come with the program: their stored names.
struct AssetBundleStreamingIncludedData : Record
{
    std::vector<std::string> data;
    FIELDS(Record, data)
};
AssetBundleStreamingIncludedData ReadPackageList(std::string_view file);

NAMED_ENUM(AssetBundleDataStatus, int, NONE = 0, DOWNALODED = 1)

/// What the device knows of a bundle: which content its file was meant to have, and whether it came whole.
struct AssetBundleVersionData : Record
{
    std::string _assetBundleName;
    std::string _fileContentHash;
    int _fileSize = 0;
    int _location = 0;
    int _streaming = 0;
    AssetBundleDataStatus _status = AssetBundleDataStatus::NONE;
    FIELDS(Record, _assetBundleName, _fileContentHash, _fileSize, _location, _streaming, _status)

    AssetBundleVersionData() = default;
    explicit AssetBundleVersionData(const AssetBundleData& row)
        : _assetBundleName(row.assetBundleName), _fileContentHash(row.fileContentHash), _fileSize(row.fileSize),
          _location(row.location), _streaming(row.streaming)
    {
    }

    bool IsDownloaded() const { return _status == AssetBundleDataStatus::DOWNALODED; }
};

struct AssetBundleVersionDataList : Record
{
    std::vector<AssetBundleVersionData> data;
    FIELDS(Record, data)
};

/// Two hexadecimal digits, "/" and 38 more. Whatever else a file from outside calls a stored name must not become part
/// of a path.
bool IsStoredName(std::string_view name);

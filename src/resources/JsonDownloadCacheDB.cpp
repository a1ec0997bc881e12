/*
 * Turns the records into one JSON file and back, with a map of them in between. Read fills the
 * map; Store merges the changes into it and writes out the whole of it. Read therefore has to come
 * before the first Store, or the file would lose every record that is not among the changes.
 */
#include "resources/JsonDownloadCacheDB.h"

#include "core/corelib/FileUtil.h"
#include "core/corelib/VyxFilePath.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

IAssetBundleDownloadCache::Records JsonDownloadCacheDB::Read()
{
    const std::string path = VyxFilePath::GetLocalAssetBundleVersionJsonPath();
    _stored.clear();
    if (!std::filesystem::exists(path))
        return {};

    AssetBundleVersionDataList list;
    if (const std::string error = ReadJson(FileUtil::Read(path), list); !error.empty())
    {
        // Removed before the throw, or each later Read would fail on the same file.
        std::filesystem::remove(path);
        throw LocalAssetVersionDataException(error);
    }
    for (AssetBundleVersionData& record : list.data)
    {
        // A bad name costs only its own record; the others are kept.
        if (IsStoredName(record._assetBundleName))
            _stored[record._assetBundleName] = std::move(record);
        else
            LogError("version file: \"{}\" is no stored name", record._assetBundleName);
    }
    return {_stored.begin(), _stored.end()};
}

void JsonDownloadCacheDB::Store(const std::vector<AssetBundleVersionData>& changed, const AssetBundleCatalog* listed)
{
    for (const AssetBundleVersionData& record : changed)
        _stored[record._assetBundleName] = record;
    if (listed)
        std::erase_if(_stored, [&](const auto& entry) { return !listed->contains(entry.first); });

    AssetBundleVersionDataList list;
    for (const auto& [name, record] : _stored)
        list.data.push_back(record);
    if (!FileUtil::WriteSafely(VyxFilePath::GetLocalAssetBundleVersionJsonPath(), WriteJson(list)))
        throw std::runtime_error("the version file cannot be written");
}

#pragma once

#include "resources/IAssetBundleDownloadCache.h"

#include <stdexcept>

/// The file of records could not be read; it is gone, and the next time begins with none.
struct LocalAssetVersionDataException : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

/// Keeps the records in one text file, written anew with every change.
class JsonDownloadCacheDB final : public IAssetBundleDownloadCache
{
private:
    Records Read() override;
    void Store(const std::vector<AssetBundleVersionData>& changed, const AssetBundleCatalog* listed) override;

    std::map<std::string, AssetBundleVersionData> _stored;
};

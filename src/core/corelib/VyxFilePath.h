#pragma once

#include <string>

/// The folders of downloaded files and local records, and the fixed names inside the download folder.
/// Init runs on the main thread; the paths may then be read from any thread.
class VyxFilePath
{
public:
    /// The folder that the system gives this app to write in, without a separator at its end. Set once at start.
    inline static std::string persistentDataPath;
    inline static bool isInit = false;

    /// Sets the paths and creates the folders; does nothing the next time unless forced.
    static void Init(bool force);

    static const std::string& GetLocalAssetBundleDir() { return _assetBundleSaveDir; }
    static const std::string& GetLocalSaveDataDir() { return _localSaveDataDir; }
    static const std::string& GetLocalSaveBackUpDataDir() { return _localSaveDataDirBackUp; }

    static std::string GetLocalCatalogFilePath() { return _assetBundleSaveDir + "/catalog.bytes"; }
    static std::string GetLocalMasterDataFilePath() { return _assetBundleSaveDir + "/all.bytes"; }
    static std::string GetLocalAssetBundleVersionJsonPath()
    {
        return _assetBundleSaveDir + "/assetBundleVersionDataV2.json";
    }
    static std::string GetLocalAssetBundleVersionDBPath() { return _assetBundleSaveDir + "/assetBundleVersionData.db"; }

private:
    inline static std::string _assetBundleSaveDir;
    inline static std::string _localSaveDataDir;
    inline static std::string _localSaveDataDirBackUp;
};

#pragma once

#include "core/corelib/VyxEnum.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace engine
{
class AssetBundle;
}

/// The asset bundles that are open in memory, those of the app package apart from the downloaded ones. Ordinary bundles
/// go with the page; those whose names begin as the global list says stay.
class AssetBundleHolder
{
public:
    using AssetBundlePtr = std::shared_ptr<AssetBundle>;

    /// To be called before the bundles are: what kind a name is, is decided when it is first asked for.
    static void SetGlobalAssetNameMatchList(const std::vector<std::string>& globalAssetNameList);
    static VyxEnum::ResourceMemoryType GetMemoryType(const std::string& assetBundleName);

    /// The first one of a name stays.
    static void LoadAssetBundle(const std::string& assetBundleName, AssetBundlePtr assetBundle,
                                VyxEnum::ResourceLoadType loadType);

    /// Null when it is not open. Those of the package come first in that mode, and downloaded ones count there too.
    static AssetBundlePtr GetAssetBundle(const std::string& assetBundleName, VyxEnum::ResourceLoadType loadType);
    static bool IsLoaded(const std::string& assetBundleName, VyxEnum::ResourceLoadType loadType)
    {
        return GetAssetBundle(assetBundleName, loadType) != nullptr;
    }

    /// Also one that was unloaded, as long as a running load or a layout holds it.
    static AssetBundlePtr FindInUse(const std::string& assetBundleName);

    /// What was taken from the bundle stays usable.
    static void Unload(const std::string& assetBundleName, VyxEnum::ResourceLoadType loadType);

    /// With `force`, sprites taken from the bundles turn empty.
    static void UnloadAll(VyxEnum::ResourceLoadType loadType, bool includeGlobal, bool force);

private:
    using Bundles = std::map<std::string, AssetBundlePtr>;
    static Bundles& Pool(VyxEnum::ResourceLoadType loadType, VyxEnum::ResourceMemoryType memoryType);

    inline static std::vector<std::string> _globalAssetBundleNameMatchList;
    inline static std::map<std::string, VyxEnum::ResourceMemoryType> _assetBundleMemoryMap;
    inline static Bundles _assetBundlePool[static_cast<int>(VyxEnum::ResourceLoadType::MAX_NUM)]
                                          [static_cast<int>(VyxEnum::ResourceMemoryType::MAX_NUM)];
    inline static std::map<std::string, std::vector<std::weak_ptr<AssetBundle>>> _inUse; // the latest first
};

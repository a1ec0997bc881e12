/*
 * Keeps the open bundles in pools, one for each pair of load type and memory type, beside a list
 * per name of weak references to what was loaded. The memory type of a name is found by prefix
 * once and then remembered, so that loading, finding and unloading a name meet in the same pool.
 * Unloading drops only the pool's own shared pointer; a bundle that someone else holds can still
 * be reached through the weak references.
 */
#include "resources/AssetBundleHolder.h"

#include "engine/view/asset/AssetBundle.h"

using VyxEnum::ResourceLoadType;
using VyxEnum::ResourceMemoryType;

void AssetBundleHolder::SetGlobalAssetNameMatchList(const std::vector<std::string>& globalAssetNameList)
{
    // Calls add to the list and never replace it; a prefix that is already there is skipped.
    for (const std::string& name : globalAssetNameList)
        if (std::ranges::find(_globalAssetBundleNameMatchList, name) == _globalAssetBundleNameMatchList.end())
            _globalAssetBundleNameMatchList.push_back(name);
}

ResourceMemoryType AssetBundleHolder::GetMemoryType(const std::string& assetBundleName)
{
    const auto known = _assetBundleMemoryMap.find(assetBundleName);
    if (known != _assetBundleMemoryMap.end())
        return known->second;
    // A prefix match: with "ui/common" in the list, "ui/common_icons" is global and "ui/card" is
    // local.
    const bool isGlobal = std::ranges::any_of(_globalAssetBundleNameMatchList, [&](const std::string& prefix)
                                              { return assetBundleName.starts_with(prefix); });
    // Local answers are remembered too, so a prefix added later cannot move a name away from the
    // pool that its bundle may already be in.
    return _assetBundleMemoryMap[assetBundleName] = isGlobal ? ResourceMemoryType::GLOBAL : ResourceMemoryType::LOCAL;
}

AssetBundleHolder::Bundles& AssetBundleHolder::Pool(ResourceLoadType loadType, ResourceMemoryType memoryType)
{
    return _assetBundlePool[static_cast<int>(loadType)][static_cast<int>(memoryType)];
}

void AssetBundleHolder::LoadAssetBundle(const std::string& assetBundleName, AssetBundlePtr assetBundle,
                                        ResourceLoadType loadType)
{
    // For a name that is already in the pool, emplace changes nothing, and the second bundle is
    // not noted as in use either.
    const auto [entry, isNew] = Pool(loadType, GetMemoryType(assetBundleName)).emplace(assetBundleName, assetBundle);
    if (!isNew)
        return;
    auto& inUse = _inUse[assetBundleName];
    // Expired references are cleared here, when a new bundle of the same name comes in.
    std::erase_if(inUse, [](const std::weak_ptr<AssetBundle>& bundle) { return bundle.expired(); });
    inUse.insert(inUse.begin(), assetBundle);
}

AssetBundleHolder::AssetBundlePtr AssetBundleHolder::GetAssetBundle(const std::string& assetBundleName,
                                                                    ResourceLoadType loadType)
{
    const ResourceMemoryType memoryType = GetMemoryType(assetBundleName);
    const auto find = [&](ResourceLoadType in) -> AssetBundlePtr
    {
        const Bundles& bundles = Pool(in, memoryType);
        const auto found = bundles.find(assetBundleName);
        return found == bundles.end() ? nullptr : found->second;
    };
    const AssetBundlePtr found = find(loadType);
    // The fallback goes one way only: download mode does not look among the package's bundles.
    return !found && loadType == ResourceLoadType::STREAMING ? find(ResourceLoadType::DOWNLOAD) : found;
}

AssetBundleHolder::AssetBundlePtr AssetBundleHolder::FindInUse(const std::string& assetBundleName)
{
    const auto found = _inUse.find(assetBundleName);
    if (found != _inUse.end())
        for (const std::weak_ptr<AssetBundle>& one : found->second)
            if (AssetBundlePtr bundle = one.lock())
                return bundle;
    return nullptr;
}

void AssetBundleHolder::Unload(const std::string& assetBundleName, ResourceLoadType loadType)
{
    Pool(loadType, GetMemoryType(assetBundleName)).erase(assetBundleName);
}

void AssetBundleHolder::UnloadAll(ResourceLoadType loadType, bool includeGlobal, bool force)
{
    const auto unload = [&](ResourceMemoryType memoryType)
    {
        // The pool is empty before any bundle is touched, and this local map keeps the bundles
        // alive until the loop is through.
        const Bundles bundles = std::exchange(Pool(loadType, memoryType), {});
        if (force)
            for (const auto& [name, bundle] : bundles)
                bundle->Unload(true);
    };
    unload(ResourceMemoryType::LOCAL);
    if (includeGlobal)
        unload(ResourceMemoryType::GLOBAL);
}

#pragma once

#include "resources/ResourceManager.h"

/// The pictures or layouts of one controller: named before the story starts, and then at hand without a wait.
template<AssetClass T>
class StoryAssetManager
{
public:
    void AddNeedAsset(std::string name) { _needAssets.insert(std::move(name)); }

    /// All at once. What the catalog lacks is left out; the page has logged it.
    Task<> LoadAsset()
    {
        std::vector<Task<>> loads;
        for (const std::string& name : _needAssets)
            if (ResourceManager::IsAssetBundleExists(name))
                loads.push_back(Load(name));
        return WhenAll(std::move(loads));
    }

    /// Null when it was not loaded.
    const T* GetLoadedAsset(const std::string& name) const
    {
        const auto found = _loadedAssets.find(name);
        return found == _loadedAssets.end() ? nullptr : found->second.get();
    }

    /// Empty when it was not loaded.
    T GetOrEmpty(const std::string& name) const
    {
        const T* asset = GetLoadedAsset(name);
        return asset ? *asset : T();
    }

private:
    Task<> Load(std::string name)
    {
        auto asset = co_await ResourceManager::LoadAssetAsync<T>(name);
        _loadedAssets[name] = std::move(asset);
    }

    std::set<std::string> _needAssets;
    std::map<std::string, std::shared_ptr<const T>> _loadedAssets;
};

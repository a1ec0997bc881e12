#pragma once

#include "engine/base/Task.h"
#include "engine/view/asset/Asset.h"

namespace engine
{

/// A ZIP archive of named, typed assets:
///     const auto bundle = co_await AssetBundle::Open(std::move(bytes), "common/textures/02_icon");
///     if (const auto icon = bundle->Find<Sprite>("common_icon_57"))
///         image->SetSprite(*icon);
/// What is damaged in it is reported once and left out; a damaged picture shows a stand-in.
class AssetBundle
{
public:
    /// Inflates and decodes everything on a worker. The name stands in log lines.
    static Task<std::shared_ptr<AssetBundle>> Open(std::string bytes, std::string name = {});
    /// The same on the calling thread.
    static std::shared_ptr<AssetBundle> OpenNow(std::string_view bytes, std::string name = {});

    /// For a program that hardly ever draws: a picture is decoded when it is first drawn.
    inline static bool decodesLate = false;

    ~AssetBundle();

    /// Null when it has no asset of that name and type.
    template<AssetClass T>
    std::shared_ptr<const T> Find(std::string_view asset)
    {
        return std::static_pointer_cast<const T>(Find(assetTypeOf<T>, asset));
    }
    template<AssetClass T>
    std::shared_ptr<const T> First()
    {
        return Find<T>({});
    }
    template<AssetClass T>
    std::vector<std::shared_ptr<const T>> All()
    {
        std::vector<std::shared_ptr<const T>> all;
        for (const auto& asset : All(assetTypeOf<T>))
            all.push_back(std::static_pointer_cast<const T>(asset));
        return all;
    }

    /// By type; without a name, the first of the type.
    std::shared_ptr<const void> Find(AssetType type, std::string_view asset);

    /// Forgets all assets. Those that were taken stay usable; with `takenToo`, sprites taken from it turn empty.
    void Unload(bool takenToo = false);

private:
    struct Item;

    explicit AssetBundle(std::string name);
    void Read(std::string_view bytes);
    std::vector<std::shared_ptr<const void>> All(AssetType type);
    std::shared_ptr<const void> Take(Item& item) const;

    std::string _name;
    std::vector<Item> _items;
};

} // namespace engine

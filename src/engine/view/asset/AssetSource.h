#pragma once

#include "engine/base/Object.h"
#include "engine/view/asset/Asset.h"

namespace engine
{

/// Where the fields of a layout find their assets. A field names one as "common/textures/02_icon:common_icon_57", or as
/// "misc/textures/x_png" when its bundle holds only that.
///
/// Whoever keeps the open bundles fills the slot. A layout's bundles are loaded before it is instantiated, since the
/// manifest lists them as its dependencies:
///     AssetSource::find = [](AssetType type, std::string_view bundle, std::string_view asset)
///     { return OpenBundle(bundle)->Find(type, asset); };
struct AssetSource
{
    using Finder = std::shared_ptr<const void>(AssetType type, std::string_view bundle, std::string_view asset);

    inline static std::function<Finder> find;

    template<AssetClass T>
    static std::shared_ptr<const T> Find(std::string_view reference)
    {
        return std::static_pointer_cast<const T>(FindAny(assetTypeOf<T>, reference));
    }

private:
    static std::shared_ptr<const void> FindAny(AssetType type, std::string_view reference);
};

/// A field that holds an asset: `std::shared_ptr<const Layout> _cell;` with cell="misc/prefabs/page/top/cell_prefab".
/// Empty when there is no such asset. Sprites are held by value.
template<AssetClass T>
struct FieldTraits<std::shared_ptr<const T>>
{
    static FieldType Make()
    {
        return {.parse =
                    [](void* at, std::string_view text)
                {
                    *static_cast<std::shared_ptr<const T>*>(at) = text.empty() ? nullptr : AssetSource::Find<T>(text);
                    return true;
                },
                .refersTo = &typeTag<T>};
    }
};

} // namespace engine

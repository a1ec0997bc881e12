/*
 * Turns the bytes of an archive into a list of typed items and hands them out by type and name.
 * Read takes the table of contents, makes an object for each entry it can use and logs what it
 * cannot. A sprite's object starts without a texture: Take, which both Find and All go through,
 * makes the texture at the first request and writes it into that same object. Reading may
 * therefore run on a worker, while taking belongs on the main thread.
 */
#include "engine/view/asset/AssetBundle.h"

#include "engine/base/Json.h"
#include "engine/base/Layout.h"
#include "engine/base/Log.h"
#include "engine/base/Worker.h"
#include "engine/view/asset/Archive.h"
#include "engine/view/asset/StandIn.h"
#include "engine/view/draw/Sprite.h"

namespace engine
{

struct AssetBundle::Item
{
    std::string name;
    AssetType type;
    std::shared_ptr<void> object;
    Picture picture;  // of a sprite that nobody took yet: textures are made on the main thread
    std::string file; // in its place, when it is decoded late
    float pixelsPerUnit = 1;
    std::string lacks;
};

namespace
{

Insets ToInsets(const std::vector<float>& sides)
{
    // Any count of sides other than four, none included, gives no insets at all.
    return sides.size() == 4 ? Insets{sides[0], sides[1], sides[2], sides[3]} : Insets();
}

Picture Decode(std::string_view file, const std::string& bundle, const std::string& name)
{
    auto picture = Picture::Decode(std::as_bytes(std::span(file)));
    if (!picture)
        LogError("bundle {}: picture {} is damaged: {}", bundle, name, picture.error());
    return picture ? std::move(*picture) : StandInPicture();
}

TexturePtr DecodeLate(std::string file, std::string bundle, std::string name)
{
    // Read puts a file off only after SizeOf has succeeded on it, so the result is used unchecked.
    // The lambda copies its strings, for it may run after the bundle is gone.
    const auto [width, height] = *Picture::SizeOf(std::as_bytes(std::span(file)));
    return Texture::MakeLater(width, height, [=] { return Decode(file, bundle, name); });
}

std::shared_ptr<void> MakeObject(AssetType type, const std::string& name, std::string bytes)
{
    // Sprites do not come here, since Read handles them itself. Only a layout uses the name: the
    // bundle's, or the asset's own when the bundle has none.
    switch (type)
    {
    case AssetType::Layout:
        return std::make_shared<Layout>(name, bytes);
    case AssetType::Text:
        return std::make_shared<TextAsset>(std::move(bytes));
    case AssetType::Manifest:
        return std::make_shared<AssetManifest>(bytes);
    case AssetType::Sound:
        return std::make_shared<SoundAsset>(std::move(bytes));
    default:
        return std::make_shared<RawAsset>(std::move(bytes));
    }
}

} // namespace

AssetBundle::AssetBundle(std::string name) : _name(std::move(name)) {}
// Defined here because destroying the items needs the complete Item, which the header only
// declares.
AssetBundle::~AssetBundle() = default;

Task<std::shared_ptr<AssetBundle>> AssetBundle::Open(std::string bytes, std::string name)
{
    // The lambda owns the bytes, so the view that OpenNow takes of them stays valid while the
    // worker runs.
    return OnWorker([bytes = std::move(bytes), name = std::move(name)] { return OpenNow(bytes, name); });
}

std::shared_ptr<AssetBundle> AssetBundle::OpenNow(std::string_view bytes, std::string name)
{
    // The constructor is private, which rules out std::make_shared. The bundle is returned even if
    // Read fails, and is then empty rather than null.
    std::shared_ptr<AssetBundle> bundle(new AssetBundle(std::move(name)));
    bundle->Read(bytes);
    return bundle;
}

void AssetBundle::Read(std::string_view bytes)
{
    const Archive archive(bytes);
    if (!archive.Error().empty())
        return LogError("bundle {} is damaged: {}", _name, archive.Error());

    AssetIndex index;
    const auto indexText = archive.Read(AssetIndex::FileName);
    // An empty error means success; a missing table of contents gets a text of its own, so both
    // failures leave by the same way.
    if (const std::string error = indexText ? ReadJson(*indexText, index) : "no table of contents"; !error.empty())
        return LogError("bundle {} is damaged: {}", _name, error);

    _items.reserve(index.assets.size());
    for (const AssetIndex::Entry& entry : index.assets)
    {
        const auto type = EnumValue(EnumMembers(AssetType()), entry.type);
        if (!type)
        {
            LogError("bundle {}: asset {} is of the unknown type {}", _name, entry.name, entry.type);
            continue;
        }
        Item item{.name = entry.name, .type = AssetType(*type), .lacks = entry.lacks};
        auto content = archive.Read(entry.file);
        if (!content)
            LogError("bundle {}: asset {} is damaged", _name, entry.name);

        if (item.type == AssetType::Sprite)
        {
            // Holds the insets until there is a texture; Take carries them over.
            Sprite sprite;
            sprite.border = ToInsets(entry.border);
            sprite.margin = ToInsets(entry.margin);
            sprite.repeats = entry.repeats;
            item.object = std::make_shared<Sprite>(sprite);
            item.pixelsPerUnit = entry.pixelsPerUnit > 0 ? entry.pixelsPerUnit : 1;
            const std::string_view file = content ? std::string_view(*content) : std::string_view();
            if (decodesLate && Picture::SizeOf(std::as_bytes(std::span(file))))
                item.file = file;
            else
                item.picture = content ? Decode(file, _name, entry.name) : StandInPicture();
        }
        else if (content)
            item.object = MakeObject(item.type, _name.empty() ? entry.name : _name, std::move(*content));
        else
            continue;
        _items.push_back(std::move(item));
    }
}

std::shared_ptr<const void> AssetBundle::Take(Item& item) const
{
    // True only at the first request. Both sources are emptied below, so later requests return the
    // same object without making a second texture.
    if (item.picture.width > 0 || !item.file.empty())
    {
        if (!item.lacks.empty())
            LogError("bundle {}: picture {} is a stand-in ({})", _name, item.name, item.lacks);
        Sprite& sprite = *static_cast<Sprite*>(item.object.get());
        Sprite whole(item.file.empty() ? Texture::Make(std::move(item.picture))
                                       : DecodeLate(std::exchange(item.file, {}), _name, item.name),
                     item.pixelsPerUnit);
        whole.border = sprite.border;
        whole.margin = sprite.margin;
        whole.repeats = sprite.repeats;
        sprite = std::move(whole);
        item.picture = {};
    }
    return item.object;
}

std::shared_ptr<const void> AssetBundle::Find(AssetType type, std::string_view asset)
{
    // A linear search in the order of the table of contents: of two assets with equal name and
    // type, the first is found.
    for (Item& item : _items)
        if (item.type == type && (asset.empty() || item.name == asset))
            return Take(item);
    return nullptr;
}

std::vector<std::shared_ptr<const void>> AssetBundle::All(AssetType type)
{
    std::vector<std::shared_ptr<const void>> all;
    for (Item& item : _items)
        if (item.type == type)
            all.push_back(Take(item));
    return all;
}

void AssetBundle::Unload(bool takenToo)
{
    // The objects are shared with whoever took them, so emptying them here reaches those holders.
    // A Sprite that was copied by value is not reached.
    if (takenToo)
        for (const Item& item : _items)
            if (item.type == AssetType::Sprite)
                *static_cast<Sprite*>(item.object.get()) = Sprite();
    _items.clear();
}

} // namespace engine

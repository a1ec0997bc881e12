/*
 * Flattens a layout with its templates, then builds it once to learn whether that works and which
 * assets it asks for. During the build AssetSource::find is replaced by a function that records
 * each request in the result and hands out an empty asset of the right type. Errors of all steps
 * gather in one list and become file positions at the end.
 */
#include "world/pack/Layouts.h"

#include "engine/base/Layout.h"
#include "engine/view/asset/AssetSource.h"
#include "engine/view/draw/Sprite.h"

namespace pack
{

namespace
{

constexpr std::string_view Extension = ".xml";

/// Stands in for whatever asset a field asks for, and notes its name.
std::shared_ptr<const void> StandIn(std::set<std::string>& uses, AssetType type, std::string_view bundle,
                                    std::string_view asset)
{
    // Without an asset name the colon is left out too, and Use then reads an empty asset.
    uses.insert(fmt::format("{} {}{}{}", NameOf(type), bundle, asset.empty() ? "" : ":", asset));
    switch (type)
    {
    case AssetType::Layout:
        return std::make_shared<Layout>("", "<node/>");
    case AssetType::Sprite:
        return std::make_shared<Sprite>();
    case AssetType::Text:
        return std::make_shared<TextAsset>();
    case AssetType::Manifest:
        return std::make_shared<AssetManifest>();
    case AssetType::Sound:
        return std::make_shared<SoundAsset>();
    case AssetType::Raw:
        return std::make_shared<RawAsset>();
    }
    return nullptr;
}

/// From "common/page:12: what is wrong" to the file that one can open.
std::string FileLine(const std::string& error)
{
    // "common/page:12: wrong" becomes "assets/common/page.xml:12: wrong". Without a colon the
    // whole text counts as the path.
    const std::size_t colon = std::min(error.find(':'), error.size());
    return fmt::format("assets/{}{}{}", error.substr(0, colon), Extension, error.substr(colon));
}

} // namespace

std::string PlaceOf(const NamedLayout& named)
{
    // Sources are included through the build's folder of doors, "doors/ROOM/...".
    std::string file = named.where.file_name();
    // The 6 skips "doors/" itself, so the search finds the slash after the room:
    // "doors/ROOM/shop/SellPopup.h" gives "src/shop/SellPopup.h".
    if (const std::size_t doors = file.find("doors/"); doors != std::string::npos)
        file = "src" + file.substr(file.find('/', doors + 6));
    return fmt::format("{}:{}", file, named.where.line());
}

PackedLayout PackLayout(const std::string& file, const std::string& text, Inputs& inputs,
                        const std::vector<NamedLayout>& named, std::vector<std::string>& problems)
{
    const auto read = [&](const std::string& path) -> std::optional<std::string>
    {
        const std::string wanted = path + std::string(Extension);
        // The given text replaces only the layout itself; its templates still come from the
        // inputs.
        const std::string* found = wanted == file && !text.empty() ? &text : inputs.Read(wanted);
        return found ? std::optional(*found) : std::nullopt;
    };
    std::vector<std::string> errors;
    PackedLayout packed;
    const std::string path = file.substr(0, file.size() - Extension.size());
    packed.flat = Layout::Flatten(path, read, errors);
    if (errors.empty())
    {
        AssetSource::find = [&](AssetType type, std::string_view bundle, std::string_view asset)
        { return StandIn(packed.uses, type, bundle, asset); };
        Node& root = Layout(path, packed.flat).BuildStrictly(errors);
        for (const NamedLayout& one : named)
            if (one.path == path && !one.fits(root))
                errors.push_back(
                    fmt::format("{}:1: its outermost node lacks the component that {} expects", path, PlaceOf(one)));
        root.DestroyNow();
        // The hook refers to the local `packed`, so it is cleared before the return, but only
        // after the nodes are gone.
        AssetSource::find = nullptr;
    }
    for (const std::string& error : errors)
        problems.push_back(FileLine(error));
    return packed;
}

} // namespace pack

#pragma once

#include "engine/base/Record.h"

#include <memory>
#include <set>

namespace engine
{

class Layout;
struct Sprite;

NAMED_ENUM(AssetType, int, Layout, Sprite, Text, Manifest, Sound, Raw)

// Assets that the engine hands over as they are.
struct TextAsset
{
    std::string text;
};
struct SoundAsset
{
    std::string bytes; // of a WAV or OGG file
};
struct RawAsset
{
    std::string bytes;
};

/// Which bundles the others need: pictures of a layout, layouts that a layout makes copies of.
class AssetManifest
{
public:
    /// One line a bundle: its name, a tab, and what it needs itself, separated by blanks.
    explicit AssetManifest(std::string_view text = {});

    /// Everything that the bundle needs, directly or through others, without itself; none for an unknown name.
    std::vector<std::string> AllDependencies(std::string_view bundle) const;
    std::vector<std::string> DirectDependencies(std::string_view bundle) const;

private:
    std::map<std::string, std::vector<std::string>, std::less<>> _direct;
};

template<class T>
inline constexpr AssetType assetTypeOf = AssetType(-1);
template<>
inline constexpr AssetType assetTypeOf<Layout> = AssetType::Layout;
template<>
inline constexpr AssetType assetTypeOf<Sprite> = AssetType::Sprite;
template<>
inline constexpr AssetType assetTypeOf<TextAsset> = AssetType::Text;
template<>
inline constexpr AssetType assetTypeOf<AssetManifest> = AssetType::Manifest;
template<>
inline constexpr AssetType assetTypeOf<SoundAsset> = AssetType::Sound;
template<>
inline constexpr AssetType assetTypeOf<RawAsset> = AssetType::Raw;

template<class T>
concept AssetClass = assetTypeOf<T> != AssetType(-1);

/// The table of contents of a bundle, its first file.
struct AssetIndex : Record
{
    static constexpr const char* FileName = "assets.json";

    struct Entry : Record
    {
        std::string name;
        std::string type; // an AssetType by name
        std::string file; // in the bundle

        // Of sprites, in design units: left, top, right, bottom.
        std::vector<float> border;
        std::vector<float> margin;
        bool repeats = false;
        float pixelsPerUnit = 1;
        std::string lacks; // why it is only a labelled stand-in; empty for a real picture

        FIELDS(Record, name, type, file, border, margin, repeats, pixelsPerUnit, lacks)
    };
    std::vector<Entry> assets;

    FIELDS(Record, assets)
};

} // namespace engine

#pragma once

#include "world/pack/Store.h"

namespace pack
{

/// What is remembered of a bundle from one run to the next.
struct PackedBundle : Record
{
    std::string made;                         // hash of its plan and of the code that made it
    std::map<std::string, std::string> files; // that its making read, and their hashes
    AssetBundleData row;
    std::vector<std::string> uses;     // assets of other bundles, as Use
    std::vector<std::string> standIns; // pictures without a source, and what they lack
    std::vector<std::string> layouts;  // by their names in the bundle

    FIELDS(Record, made, files, row, uses, standIns, layouts)
};

struct Memory : Record
{
    std::map<std::string, PackedBundle> bundles;

    FIELDS(Record, bundles)
};

/// An asset that a layout names: "Sprite common/textures/02_icon:common_icon_57".
struct Use
{
    std::string type;
    std::string bundle;
    std::string asset; // empty for the first of its type

    explicit Use(std::string_view text)
    {
        const std::size_t space = std::min(text.find(' '), text.size() - 1);
        type = text.substr(0, space);
        text.remove_prefix(space + 1);
        const std::size_t colon = std::min(text.find(':'), text.size());
        bundle = text.substr(0, colon);
        asset = text.substr(std::min(colon + 1, text.size()));
    }
};

} // namespace pack

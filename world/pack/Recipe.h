#pragma once

#include "engine/view/asset/Asset.h"
#include "world/pack/Drawing.h"
#include "world/pack/Sources.h"

#include <pugixml.hpp>

namespace pack
{

/// A picture as it goes into a bundle.
struct PackedPicture
{
    AssetIndex::Entry entry; // without a name
    std::string png;
};

/// Puts a picture together as its recipe says; assets/README.md describes recipes. Throws std::runtime_error with what
/// is wrong with the recipe or its drawings.
PackedPicture MakePicture(pugi::xml_node recipe, const std::string& label, Inputs& inputs);

/// One drawing of a recipe, and how it is drawn.
struct Layer
{
    std::string svg;
    std::string styles;
    Canvas::Place place;
};

/// Of a <layer> or <svg> in a picture of the whole size. Nothing when its `drawing` is empty: in a series, some
/// pictures do without a layer.
std::optional<Layer> ReadLayer(pugi::xml_node layer, Inputs& inputs, Vec2 whole);

/// The recipe as text, which decides, with the files it names, what the picture looks like.
std::string TextOf(pugi::xml_node element);

} // namespace pack

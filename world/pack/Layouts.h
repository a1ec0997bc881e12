#pragma once

#include "resources/LayoutOf.h"
#include "world/pack/Sources.h"

#include <set>

namespace pack
{

struct PackedLayout
{
    std::string flat;
    std::set<std::string> uses; // "Sprite common/textures/02_icon:common_icon_57"
};

/// The layout of that file with its templates put in, once it is known that all it names exists. Otherwise adds lines
/// to `problems`. On the main thread only: it builds the layout's components.
/// A layout of a series is given as `text`, which stands for the whole file.
PackedLayout PackLayout(const std::string& file, const std::string& text, Inputs& inputs,
                        const std::vector<NamedLayout>& named, std::vector<std::string>& problems);

/// "src/shop/SellPopup.h:12"
std::string PlaceOf(const NamedLayout& named);

} // namespace pack

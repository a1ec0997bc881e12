#pragma once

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
PackedLayout PackLayout(const std::string& file, Inputs& inputs, std::vector<std::string>& problems);

} // namespace pack

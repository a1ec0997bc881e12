#pragma once

#include "world/pack/Sources.h"

#include <pugixml.hpp>

namespace pack
{

/// Films a recipe into an MP4 file; assets/README.md describes movies. Throws std::runtime_error with what is wrong
/// with the recipe or its drawings.
std::string MakeMovie(pugi::xml_node recipe, Inputs& inputs);

} // namespace pack

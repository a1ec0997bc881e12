#pragma once

#include "world/pack/Tables.h"

#include <functional>
#include <pugixml.hpp>

namespace pack
{

/// Calls `visit` with an element as often as its attribute `each` says, its placeholders filled each time: for every
/// row of a table, or for every word of "1..10" or "haru natsu". An element without `each` is visited once, as it is.
/// Throws std::runtime_error for a placeholder that cannot be filled.
void ForEachIn(const Tables& tables, pugi::xml_node element, const std::function<void(pugi::xml_node)>& visit);

} // namespace pack

#pragma once

#include "world/pack/Tables.h"

#include <functional>
#include <pugixml.hpp>

namespace pack
{

/// Those of "haru natsu", or the numbers of "1..10".
std::vector<std::string> Words(const std::string& list);

/// Calls `visit` with an element as often as its attribute `each` says, its placeholders filled each time: for every
/// row of a table, or for every word, or for every row with every word of `and`. An element without `each` is visited
/// once, as it is. Throws std::runtime_error for a placeholder that cannot be filled.
void ForEachIn(const Tables& tables, pugi::xml_node element, const std::function<void(pugi::xml_node)>& visit);

} // namespace pack

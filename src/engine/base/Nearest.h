#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine
{

/// For messages about a wrong name: ", did you mean X?" with the nearest of the names, or nothing if none is near.
std::string Nearest(std::string_view wanted, const std::vector<std::string>& names);

} // namespace engine

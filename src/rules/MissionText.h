#pragma once

#include <string>
#include <string_view>

/// The sentence of a stage's mission: "2|101-3" is mission 2 with the arguments 101 and 3. Empty when the cell names no
/// mission that the table has.
std::string GetMissionText(std::string_view mission);

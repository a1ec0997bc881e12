#pragma once

#include "world/pack/Tables.h"

namespace pack
{

/// Adds a line to `problems` for every table and column that the game does not read, for every id that points nowhere,
/// and for every id that several rows have. world/tables/README.md says how references.json describes ids.
void CheckTables(const Tables& tables, std::vector<std::string>& problems);

} // namespace pack

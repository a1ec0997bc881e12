#pragma once

#include "world/pack/Plan.h"

namespace pack
{

/// Adds a line "file:line: ..." to `problems` for all that is wrong in the stories' scripts: columns, ids, numbers,
/// jumps, texts that are too long for the window, and bundles that the plan does not have.
void CheckScripts(const Sources& sources, const Plan& plan, std::vector<std::string>& problems);

} // namespace pack

#pragma once

#include "world/pack/Plan.h"

namespace pack
{

/// Adds a line "file:line: ..." to `problems` for all that is wrong in the stories' scripts: columns, ids, numbers,
/// jumps, texts that are too long for the window, and bundles that the plan does not have.
void CheckScripts(const Sources& sources, const Plan& plan, std::vector<std::string>& problems);

/// And a line for each love or boyfriend story that has no script: its page would not open.
void CheckStories(const Tables& tables, const Plan& plan, std::vector<std::string>& problems);

} // namespace pack

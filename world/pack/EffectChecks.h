#pragma once

#include "world/pack/Plan.h"

namespace pack
{

/// A battle shows a change of HP only through an overlay. Adds a line to `problems` for every skill that hurts or heals
/// without an effect id, and for every effect id that lacks its overlay for cards or for enemies.
void CheckSkillEffects(const Tables& tables, const Plan& plan, std::vector<std::string>& problems);

} // namespace pack

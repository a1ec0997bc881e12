#pragma once

#include "world/server/shared/Goods.h"

namespace server
{

/// One reward by the odds of a bundle: first the rarity, then one of its rewards. With a group, of that group.
Goods DrawOne(Call& call, int bundleId, int groupId = 0);

} // namespace server

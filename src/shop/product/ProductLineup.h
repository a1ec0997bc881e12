#pragma once

#include "core/corelib/DateTime.h"
#include "shop/unit/ShopLine.h"

/// Those of the products on sale that this player is offered, in their order. What began after `lastShown` is new.
std::vector<ShopLine> GetLineupItemData(const std::vector<int>& availableProducts, DateTime lastShown);

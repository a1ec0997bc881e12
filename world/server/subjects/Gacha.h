#pragma once

#include "world/server/shared/Goods.h"

namespace server::gacha
{

/// One reward by the odds of a bundle: first the rarity, then one of its rewards. With a group, of that group.
Goods DrawOne(Call& call, int bundleId, int groupId = 0);

/// A draw that the answer shows but nobody gets yet; it takes the place of the one before. Gives its transaction's id.
std::string DrawOnTrial(Call& call, int gachaId, int detailId);
/// Pays for it and grants it. Refuses any but the last one.
void KeepTrialDraw(Call& call, const std::string& transactionId);

} // namespace server::gacha

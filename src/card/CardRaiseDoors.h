#pragma once

#include "core/util/Door.h"
#include "core/util/YarboEnum.h"

/// The popups that raise a card or explain its skills. Each ends when the player is through with it.
namespace CardRaiseDoors
{
inline Door<Task<>(int cardId)> levelUp{"CardRaiseDoors::levelUp"};
inline Door<Task<>(int cardId)> levelLimitOpen{"CardRaiseDoors::levelLimitOpen"};
inline Door<Task<>(int cardId)> rankupEvolution{"CardRaiseDoors::rankupEvolution"};
inline Door<Task<>(int cardId, int slot)> accessoryChange{"CardRaiseDoors::accessoryChange"};
inline Door<Task<>(int cardId)> skillChange{"CardRaiseDoors::skillChange"};
inline Door<Task<>(int cardId)> passiveSkillDetail{"CardRaiseDoors::passiveSkillDetail"};
inline Door<Task<>(int skillId, CardSkillType skillType)> skillDetail{"CardRaiseDoors::skillDetail"};
} // namespace CardRaiseDoors

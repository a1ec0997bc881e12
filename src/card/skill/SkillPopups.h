#pragma once

#include "core/util/YarboEnum.h"
#include "engine/base/Node.h"

/// Each ends when the player closes it.
namespace SkillPopups
{
/// Which active skills a card of the player's takes into battle.
Task<> ShowSkillChange(int cardId);
Task<> ShowPassiveSkillDetail(int cardId);
Task<> ShowCardSkillDetailPopup(int skillId, CardSkillType skillType);
} // namespace SkillPopups

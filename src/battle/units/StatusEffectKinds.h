#pragma once

#include "battle/skills/Skill.h"
#include "battle/units/StatusEffectBase.h"

class QuestInGameRandom;

/// The status that an effect of a skill gives. Throws a std::runtime_error when the condition has no row of an icon.
std::shared_ptr<StatusEffectBase> CreateStatusEffect(StatusCondition condition, const SkillEffect& effect,
                                                     SkillExecuteType executeType, QuestInGameRandom& random);

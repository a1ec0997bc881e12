#pragma once

#include "masterdata/BaseDto.h"

/// One effect of a skill. In the tables the columns of effect 1 are skillType1, skillAttribute1 and so on.
struct SkillEffectSlot
{
    int skillType = 0; // 0: the skill has no such effect
    int skillAttribute = 0;
    int skillMainTarget = 0;
    int skillSubTarget = 0;
    std::string skillSubTargetValue;
    int skillNum = 0;
    int skillEffectSize = 0;
    std::string skillEffectSubSize;
    int skillOdds = 0;
    int skillDuration = 0;
    int critical = 0;
    int skillEffect = 0;

    void VisitFields(FieldVisitor& visitor, int number);
};

/// A skill's row with two or three effects: effects[0] is effect 1.
template<std::size_t Count>
struct SkillEffectSlots : BaseDto
{
    std::array<SkillEffectSlot, Count> effects;

    void VisitFields(FieldVisitor& visitor)
    {
        BaseDto::VisitFields(visitor);
        for (std::size_t i = 0; i < Count; i++)
            effects[i].VisitFields(visitor, static_cast<int>(i) + 1);
    }
};

#pragma once

#include "battle/skills/Skill.h"

struct DTOAccessoryPassiveskill;
struct DTOCardPassiveskill;

/// Makes skills from the tables. A row that is missing or cannot be read throws a std::runtime_error.
struct SkillFactoryService
{
    static std::shared_ptr<ActiveSkill> CreateFromCardActiveSkillId(int id, bool isNormalAttack);
    static std::shared_ptr<ActiveSkill> CreateFromEnemyActiveSkillId(int eventId, int id);

    static std::shared_ptr<PassiveSkill> Create(const DTOCardPassiveskill& row);
    static std::shared_ptr<PassiveSkill> Create(const DTOAccessoryPassiveskill& row, std::string_view accessoryName);
    /// The table's first row stands in for one that is missing.
    static std::shared_ptr<PassiveSkill> CreateFromEnemyPassiveSkillId(int id);

    /// Skills that come about in a battle. They have one effect, whose target their user says.
    static std::shared_ptr<ActiveSkill> CreateCounterAttack(int effectSize);
    static std::shared_ptr<ActiveSkill> CreateHpSuckHealing(int heal);
    static std::shared_ptr<ActiveSkill> CreatePanicFail();
};

#pragma once

#include "masterdata/tables/SkillEffectSlots.h"

/// A member who stands in the player's way in a battle.
struct BaseDTOBattleEnemy : BaseDto
{
    int memberId = 0;
    std::string costume;
    std::string stopperMovie; // played with the text when the enemy steps in
    std::string stopperText;
    int action = 0; // a row of "/battle/ingamemember"
    int attribute = 0;
    int enemyHp = 0;
    int attack = 0;
    int guard = 0;
    int avoidance = 0;
    std::string activeskillId; // ids separated by "|"
    std::string passiveskillId;
    FIELDS(BaseDto, memberId, costume, stopperMovie, stopperText, action, attribute, enemyHp, attack, guard, avoidance,
           activeskillId, passiveskillId)
};

struct BaseDTOBattleEnemyActiveSkill : SkillEffectSlots<3>
{
    std::string description;
    int tempelateId = 0;
    int voice = 0;
    FIELDS(SkillEffectSlots, description, tempelateId, voice)
};

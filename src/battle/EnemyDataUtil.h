#pragma once

#include <vector>

struct BaseDTOBattleEnemy;
struct BaseDTOBattleEnemyActiveSkill;

/// Enemies and their skills, from the ordinary tables for event 0 and otherwise from those of the event.
struct EnemyDataUtil
{
    /// A row that the table lacks throws a std::runtime_error. An event of an unknown type gives an empty row.
    static const BaseDTOBattleEnemy& FindEnemy(int eventId, int enemyId);
    static const BaseDTOBattleEnemyActiveSkill& FindEnemyActiveSkill(int eventId, int skillId);

    static bool IsExistsEnemyId(int eventId, int enemyId);
    static bool IsExistsEnemyActiveSkill(int eventId, int skillId);

    static std::vector<const BaseDTOBattleEnemyActiveSkill*> FindAllActiveSkill(int eventId);
};

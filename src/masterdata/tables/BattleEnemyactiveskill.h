/*
 * Binds the shared active skill columns, with their three effect slots, to
 * "/battle/enemyactiveskill".
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/tables/BaseBattleEnemy.h"

struct DTOBattleEnemyactiveskill : BaseDTOBattleEnemyActiveSkill
{
};

class BattleEnemyactiveskillMasterAccessor
    : public BaseMasterDataAccessor<DTOBattleEnemyactiveskill, "/battle/enemyactiveskill">
{
};

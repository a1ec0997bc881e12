/*
 * Binds the shared enemy active skill row to a krs table whose path takes the event id.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseBattleEnemy.h"

struct DTOEventKrsBattleEnemyactiveskill : BaseDTOBattleEnemyActiveSkill
{
};

class EventKrsBattleEnemyactiveskillMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsBattleEnemyactiveskill, "/event/krs/{0}/battle/enemyactiveskill">
{
};

/*
 * Binds the shared enemy active skill row to a mes table whose path takes the event id.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseBattleEnemy.h"

struct DTOEventMesBattleEnemyactiveskill : BaseDTOBattleEnemyActiveSkill
{
};

class EventMesBattleEnemyactiveskillMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventMesBattleEnemyactiveskill, "/event/mes/{0}/battle/enemyactiveskill">
{
};

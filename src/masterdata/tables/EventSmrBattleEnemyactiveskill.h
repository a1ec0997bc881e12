/*
 * Reads the active skills of an event's battle enemies; the row has just the columns of the shared
 * skill base.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseBattleEnemy.h"

struct DTOEventSmrBattleEnemyactiveskill : BaseDTOBattleEnemyActiveSkill
{
};

class EventSmrBattleEnemyactiveskillMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrBattleEnemyactiveskill, "/event/smr/{0}/battle/enemyactiveskill">
{
};

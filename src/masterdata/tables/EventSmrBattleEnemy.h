/*
 * Reads the enemies of an event's battles; the row has just the shared battle enemy columns.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseBattleEnemy.h"

struct DTOEventSmrBattleEnemy : BaseDTOBattleEnemy
{
};

class EventSmrBattleEnemyMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrBattleEnemy, "/event/smr/{0}/battle/enemy">
{
};

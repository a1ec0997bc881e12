/*
 * Binds the shared battle enemy row to a table kept separately for each mes event.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseBattleEnemy.h"

struct DTOEventMesBattleEnemy : BaseDTOBattleEnemy
{
};

class EventMesBattleEnemyMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventMesBattleEnemy, "/event/mes/{0}/battle/enemy">
{
};

/*
 * Binds the shared battle enemy row to a table kept separately for each krs event.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseBattleEnemy.h"

struct DTOEventKrsBattleEnemy : BaseDTOBattleEnemy
{
};

class EventKrsBattleEnemyMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsBattleEnemy, "/event/krs/{0}/battle/enemy">
{
};

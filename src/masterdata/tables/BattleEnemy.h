/*
 * Binds the shared enemy columns to "/battle/enemy" without adding any of its own.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/tables/BaseBattleEnemy.h"

struct DTOBattleEnemy : BaseDTOBattleEnemy
{
};

class BattleEnemyMasterAccessor : public BaseMasterDataAccessor<DTOBattleEnemy, "/battle/enemy">
{
};

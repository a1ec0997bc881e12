/*
 * Adds a type to the shared battle stage columns, and inherits ConvertEnemyIds with them.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/tables/BaseBattleStage.h"

struct DTOBattleLoveBranch : BaseBattleStage
{
    int type = 0;
    FIELDS(BaseBattleStage, type)
};

class BattleLoveBranchMasterAccessor : public BaseMasterDataAccessor<DTOBattleLoveBranch, "/battle/love/branch">
{
};

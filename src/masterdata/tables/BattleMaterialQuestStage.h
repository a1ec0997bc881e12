#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/tables/BaseBattleStage.h"

struct DTOBattleMaterialQuestStage : BaseBattleStage
{
    int questId = 0;
    FIELDS(BaseBattleStage, questId)
};

class BattleMaterialQuestStageMasterAccessor
    : public BaseMasterDataAccessor<DTOBattleMaterialQuestStage, "/battle/material/quest/stage">
{
public:
    /// Throws a std::runtime_error for a kind of quest without stages.
    std::vector<const DTOBattleMaterialQuestStage*> GetByQuestId(int questId);
};

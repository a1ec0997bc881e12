/*
 * Collects the stages of one material quest by filtering the whole table, and treats an empty
 * result as missing data.
 */
#include "masterdata/tables/BattleMaterialQuestStage.h"

#include "masterdata/Rows.h"

std::vector<const DTOBattleMaterialQuestStage*> BattleMaterialQuestStageMasterAccessor::GetByQuestId(int questId)
{
    auto stages = AllWith(All(), &DTOBattleMaterialQuestStage::questId, questId);
    if (stages.empty())
        throw MissingRow(FilePath, fmt::format("for quest {}", questId));
    return stages;
}

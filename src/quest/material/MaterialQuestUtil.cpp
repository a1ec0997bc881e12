/*
 * Answers questions about the material quests by joining master tables with the user's own
 * records; it keeps no state itself. The active term picks the quests, a quest kind leads to its
 * stages, and a stage's id leads to the user's record of it. Whether a stage is released follows
 * from the record of the one a step easier.
 */
#include "quest/material/MaterialQuestUtil.h"

#include "api/userdata/UserBattleMaterialCounter.h"
#include "core/util/GameClock.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleMaterialQuest.h"
#include "masterdata/tables/BattleMaterialQuestStage.h"
#include "masterdata/tables/BattleMaterialQuestStageattribute.h"
#include "masterdata/tables/BattleMaterialTerm.h"

namespace MaterialQuestUtil
{
std::vector<const DTOBattleMaterialQuest*> GetQuests()
{
    std::vector<const DTOBattleMaterialQuest*> quests;
    if (const DTOBattleMaterialTerm* term = Master<BattleMaterialTermMasterAccessor>().GetActiveTerm())
        for (const DTOBattleMaterialQuest& quest : Master<BattleMaterialQuestMasterAccessor>().All())
            if (quest.termId == term->id)
                quests.push_back(&quest);
    return quests;
}

const DTOBattleMaterialQuest* FindQuest(int questKind)
{
    const auto quests = GetQuests();
    const auto quest = std::ranges::find(quests, questKind, &DTOBattleMaterialQuest::questKind);
    return quest != quests.end() ? *quest : nullptr;
}

// Without a counter the whole limit is left. With a limit of 3 and a count of 5 the difference is
// -2, which becomes 0.
int GetRemainCount(const DTOBattleMaterialQuest& quest)
{
    const auto counter = Store<UserBattleMaterialCounter>().GetByMasterId(quest.questKind);
    return std::max(quest.numberLimit - (counter ? counter->clearCount : 0), 0);
}

std::vector<const DTOBattleMaterialQuestStage*> GetStages(int questKind)
{
    auto stages = Master<BattleMaterialQuestStageMasterAccessor>().GetByQuestId(questKind);
    // The negated difficulty puts the hardest first while attributes still ascend: (1, -3) comes
    // before (1, -1), and that before (2, -3).
    std::ranges::stable_sort(stages, {},
                             [](const auto* stage) { return std::pair(stage->attribute, -stage->difficulty); });
    return stages;
}

BaseUserBattleModel GetRecord(int battleId)
{
    return BaseUserBattleModel(Store<UserBattleMaterial>().GetByMasterId(battleId));
}

const DTOBattleMaterialQuestStage* FindEasierStage(const DTOBattleMaterialQuestStage& stage)
{
    for (const auto* other : Master<BattleMaterialQuestStageMasterAccessor>().GetByQuestId(stage.questId))
        if (other->attribute == stage.attribute && other->difficulty == stage.difficulty - 1)
            return other;
    return nullptr;
}

// Difficulty 1 is open from the start. Difficulty 3 needs a first clear of difficulty 2 with the
// same attribute and quest; if no such row exists, it stays locked.
bool IsReleasedBattle(int battleId)
{
    const auto& stage = Master<BattleMaterialQuestStageMasterAccessor>().Require(battleId);
    const auto* easier = FindEasierStage(stage);
    return stage.difficulty == 1 || (easier && GetRecord(easier->id).IsFirstCleard());
}

const DTOBattleMaterialQuestStageattribute* FindAttributeOfTheDay(int questKind)
{
    const auto& rows = Master<BattleMaterialQuestStageattributeMasterAccessor>().All();
    const auto today =
        std::ranges::find(rows, GameClock::Now().DayOfWeek(), &DTOBattleMaterialQuestStageattribute::dayOfWeek);
    // The row's id is matched against the attribute of the stages below; an id under 1 counts as
    // no attribute.
    if (today == rows.end() || today->id < 1)
        return nullptr;
    return std::ranges::count(GetStages(questKind), today->id, &BaseBattleStage::attribute) > 0 ? &*today : nullptr;
}
} // namespace MaterialQuestUtil

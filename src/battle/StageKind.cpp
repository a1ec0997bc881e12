/*
 * Decides which table a battle's stage lives in and fetches its row. StageKindOf reduces the stage
 * type, and for events also the event's type and its own kind of stage, to one StageKind;
 * FindStage switches on that and looks the row up with the ids which that table is keyed by. A new
 * kind therefore needs a branch in both.
 */
#include "battle/StageKind.h"

#include "battle/QuestIngameInput.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleLoveBranch.h"
#include "masterdata/tables/BattleLoveMember.h"
#include "masterdata/tables/BattleMaterialQuestStage.h"
#include "masterdata/tables/EventKrsDate.h"
#include "masterdata/tables/EventKrsQuest.h"
#include "masterdata/tables/EventKrsSpecialdate.h"
#include "masterdata/tables/EventMesQuestStage.h"
#include "masterdata/tables/EventSmrFlashbattleStage.h"
#include "masterdata/tables/EventSmrQuestStage.h"
#include "masterdata/tables/Events.h"

namespace
{
// The overload is picked by the enum that the caller casts to, because the same number in
// `eventStageType` can mean different things in different event types.
StageKind KindOf(SmrEventStageType type)
{
    switch (type)
    {
    case SmrEventStageType::Quest:
        return StageKind::SmrQuest;
    case SmrEventStageType::FlashBattle:
        return StageKind::SmrFlashBattle;
    }
    // Reached by numbers that match no enumerator, since the value is cast from a plain int. The
    // switch has no default for them.
    return StageKind::Unknown;
}

StageKind KindOf(KrsEventStageType type)
{
    switch (type)
    {
    case KrsEventStageType::Quest:
        return StageKind::KrsQuest;
    case KrsEventStageType::Date:
        return StageKind::KrsDate;
    case KrsEventStageType::SpecialDate:
        return StageKind::KrsSpecialDate;
    }
    return StageKind::Unknown;
}
} // namespace

StageKind StageKindOf(const BattleInfo& stage)
{
    if (stage.stageType == BattleStageType::Branch)
        return StageKind::Branch;
    if (stage.stageType == BattleStageType::Material)
        return StageKind::Material;
    // Whatever is not Branch, Material or Event ends here, Normal included. Returning before the
    // events table is read matters, because outside events `eventId` is 0 and Require would look
    // for that row.
    if (stage.stageType != BattleStageType::Event)
        return StageKind::Love;

    const std::string& type = Master<EventsMasterAccessor>().Require(stage.eventId).type;
    if (type == "smr")
        return KindOf(SmrEventStageType(stage.eventStageType));
    if (type == "krs")
        return KindOf(KrsEventStageType(stage.eventStageType));
    return type == "mes" ? StageKind::Mes : StageKind::Unknown;
}

const BaseBattleStage* FindStage(const BattleInfo& stage)
{
    // The names bind by position, so they must follow the order of the fields in BattleInfo.
    // Swapping two of its int fields would still compile and would mix up the keys below.
    const auto [stageType, memberId, eventId, eventStageType, battleId] = stage;
    switch (StageKindOf(stage))
    {
    case StageKind::Love:
        return Master<BattleLoveMemberMasterAccessor>().Find(memberId, battleId);
    case StageKind::Branch:
        // The pointer leads to the table's own row, so the caller must not delete it.
        return &Master<BattleLoveBranchMasterAccessor>().Require(battleId);
    case StageKind::Material:
        return &Master<BattleMaterialQuestStageMasterAccessor>().Require(battleId);
    case StageKind::SmrQuest:
        // The member is no part of the key here, nor for Mes below; the other event tables need it
        // as well.
        return Master<EventSmrQuestStageMasterAccessor>().Find(eventId, battleId);
    case StageKind::SmrFlashBattle:
        return Master<EventSmrFlashbattleStageMasterAccessor>().Find(eventId, memberId, battleId);
    case StageKind::KrsQuest:
        return Master<EventKrsQuestMasterAccessor>().Find(eventId, memberId, battleId);
    case StageKind::KrsDate:
        return Master<EventKrsDateMasterAccessor>().Find(eventId, memberId, battleId);
    case StageKind::KrsSpecialDate:
        return Master<EventKrsSpecialdateMasterAccessor>().Find(eventId, memberId, battleId);
    case StageKind::Mes:
        return Master<EventMesQuestStageMasterAccessor>().Find(eventId, battleId);
    case StageKind::Unknown:
        break;
    }
    return nullptr;
}

/*
 * Answers questions about a member's talk on a schedule day, from rows keyed by both ids together.
 * A row holds only the ids of the chosen effects and a status; the worth of a choice, the number
 * of turns and the status that means ended come from the event's master data. Whether today's talk
 * is open also depends on the relationship store, so both stores must be up to date before that is
 * asked.
 */
#include "api/userdata/EventKrsUserDuoChance.h"

#include "api/userdata/EventKrsUserRelationship.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventKrsCommunicationChoiceeffect.h"
#include "masterdata/tables/EventKrsConstant.h"
#include "masterdata/tables/EventKrsSchedule.h"

using KrsConstant = EventKrsConstantMasterAccessor;

void EventKrsUserDuoChance::CreateMapData(const Rows<EventKrsUserDuoChanceModel>& list)
{
    for (const auto& duoChance : list)
        AddDataMap(Identity(duoChance->memberId, duoChance->scheduleId), duoChance);
}

Row<EventKrsUserDuoChanceModel> EventKrsUserDuoChance::Get(int memberId, int scheduleId) const
{
    return GetById(Identity(memberId, scheduleId));
}

Rows<EventKrsUserDuoChanceModel> EventKrsUserDuoChance::GetUserDuoChances(int memberId) const
{
    Rows<EventKrsUserDuoChanceModel> duoChances = All();
    // Works on a local list, so the stored rows stay as they are.
    std::erase_if(duoChances, [memberId](const auto& one) { return one->memberId != memberId; });
    return duoChances;
}

bool EventKrsUserDuoChance::IsEveryChoiceSelected(int eventId, int memberId, int scheduleId) const
{
    const auto duoChance = Get(memberId, scheduleId);
    if (!duoChance || duoChance->choiceEffectIds.empty())
        return false;
    // An id of 0 counts as a turn here, though it earns no points: with 3 turns, the ids 7, 0 and
    // 9 are enough.
    const int turns = Master<KrsConstant>().GetIntValue(eventId, KrsConstant::DUO_CHANCE_TURN_NUMBER);
    return std::ssize(duoChance->choiceEffectIds) >= turns;
}

int EventKrsUserDuoChance::GetCurrentPoint(int eventId, int memberId, int scheduleId) const
{
    const auto duoChance = Get(memberId, scheduleId);
    if (!duoChance)
        return 0;
    int point = 0;
    for (const int id : duoChance->choiceEffectIds)
        if (id != 0)
            point += Master<EventKrsCommunicationChoiceeffectMasterAccessor>().Find(eventId, id)->value;
    return point;
}

bool EventKrsUserDuoChance::IsDuoChanceProcessing(int eventId, int memberId) const
{
    const int today = Master<EventKrsScheduleMasterAccessor>().GetCurrentScheule(eventId).id;
    const auto relationship = Store<EventKrsUserRelationship>().GetRelationShip(memberId, today);
    // Only exactly this relationship, reached today, opens the talk; one from another day does not
    // count.
    if (!relationship || relationship->relationshipId !=
                             Master<KrsConstant>().GetIntValue(eventId, KrsConstant::RELEASE_DUO_CHANCE_RELATION_ID))
        return false;
    const auto duoChance = Get(memberId, today);
    // No row yet means that the talk is open but has no recorded state, so it counts as
    // processing.
    return !duoChance ||
           duoChance->status != Master<KrsConstant>().GetIntValue(eventId, KrsConstant::DUO_CHANGE_STATUS_END);
}

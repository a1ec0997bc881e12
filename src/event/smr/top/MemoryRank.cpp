/*
 * Works out how far the player has come in the memory rank, for the top page and for the rank-up
 * animation. The stored rank chooses between the regular gauge, the repeating one and a full one,
 * and the fill and the rank-up data both build on that choice.
 */
#include "event/smr/top/MemoryRank.h"

#include "event/smr/lane/Lanes.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventItem.h"
#include "masterdata/tables/EventSmrMemoryrank.h"
#include "masterdata/tables/EventSmrQuestLane.h"
#include "rules/EventUtil.h"

namespace MemoryRank
{

int GetRankUpItemId(int eventId)
{
    return Master<EventItemMasterAccessor>().FindFirstByType(eventId, "MemoryRankUpItem").id;
}

int GetLastRegularRank(int eventId)
{
    return Master<EventSmrMemoryrankMasterAccessor>().GetMax(eventId).id;
}

BaseGaugeData GetGauge(const EventSmrUserMemoryrankModel& own)
{
    // With 50 as the last regular rank, rank 49 uses the regular gauge. From rank 50 on, the row
    // with id 51 decides: if it exists it is the repeating rank, otherwise the gauge stays full at
    // 1 of 1.
    const int last = GetLastRegularRank(own.eventId);
    if (own.rank < last)
        return EventUtil::GetMemoryRankGaugeData(own.eventId, own.rank, own.experience, last);
    if (Master<EventSmrMemoryrankMasterAccessor>().IsExistsId(own.eventId, last + 1))
        return EventUtil::GetRepeatMemoryRankGaugeData(own.eventId, own.experience);
    return {.Exp = 1, .NeedExp = 1, .Level = last, .MaxLevel = last};
}

float GetFill(const EventSmrUserMemoryrankModel& own)
{
    const BaseGaugeData gauge = GetGauge(own);
    // 30 of 120 gives 0.25. Where nothing is needed the gauge counts as full, which also avoids a
    // division by zero.
    return gauge.NeedExp > 0 ? static_cast<float>(gauge.Exp) / static_cast<float>(gauge.NeedExp) : 1;
}

NextReward<DTOEventSmrMemoryrank> GetNextPrize(const EventSmrUserMemoryrankModel& own)
{
    // Only ranks marked for pick-up count, and the repeating one is left out, since it would be
    // next for ever.
    return FindNextReward(Master<EventSmrMemoryrankMasterAccessor>().All(own.eventId),
                          &DTOEventSmrMemoryrank::totalExperience, own.experience, [](const DTOEventSmrMemoryrank& rank)
                          { return rank.pickUpFlag == 1 && rank.isRepeatable == 0; });
}

EventRankUpBar::Data GetRankUp(const EventSmrUserMemoryrankModel& before, const EventSmrUserMemoryrankModel& after)
{
    std::vector<const DTOEventSmrQuestLane*> lanes;
    for (const DTOEventSmrQuestLane& lane : Master<EventSmrQuestLaneMasterAccessor>().All(after.eventId))
        lanes.push_back(&lane);
    // Sorts pointers, so the master table keeps its order. Lanes with an equal place stay as the
    // table has them.
    std::ranges::stable_sort(lanes, {}, &DTOEventSmrQuestLane::show);

    EventRankUpBar::Data data{GetGauge(before), GetGauge(after), after.experience - before.experience};
    // The members follow lane by lane, and those of one lane share its two images.
    for (const DTOEventSmrQuestLane* lane : lanes)
        for (const int memberId : Lanes::GetMemberIds(*lane))
            data.members.push_back({memberId, lane->imageBeforeMemoryRankup, lane->imageAfterMemoryRankup});
    return data;
}

} // namespace MemoryRank

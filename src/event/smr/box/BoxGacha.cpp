/*
 * Works out the state of a box by setting the master tables, which say what it holds, against the
 * user stores, which say what was drawn. Nothing is cached or changed here, so each call follows
 * the stores as they are. The functions for a draw take a GachaDetail, whose ids are the keys of
 * their lookups.
 */
#include "event/smr/box/BoxGacha.h"

#include "api/localsave/LocalSaveEventSmr.h"
#include "api/userdata/EventSmrUserGachaCount.h"
#include "api/userdata/EventUserItem.h"
#include "api/userdata/Store.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/EventSmrGacha.h"
#include "masterdata/tables/EventSmrGachaDrawcount.h"
#include "masterdata/tables/EventSmrGachaReward.h"
#include "masterdata/tables/EventSmrGachaSetting.h"
#include "masterdata/tables/Message.h"

namespace BoxGacha
{

const DTOEventSmrGacha* Find(int eventId)
{
    auto& gachas = Master<EventSmrGachaMasterAccessor>();
    // An event's gacha stands under the fixed key 1.
    return gachas.IsExists(eventId) ? gachas.Find(eventId).Find(1) : nullptr;
}

std::vector<const DTOEventSmrGachaReward*> GetRewards(int eventId, int settingId)
{
    auto rewards = AllWith(Master<EventSmrGachaRewardMasterAccessor>().All(eventId), &DTOEventSmrGachaReward::settingId,
                           settingId);
    // The sort is stable, so rewards keep their order among the featured and among the rest.
    std::ranges::stable_sort(rewards, std::greater(), &DTOEventSmrGachaReward::isPickup);
    return rewards;
}

int GetDrawnCount(const DTOEventSmrGachaReward& reward)
{
    const auto count = Store<EventSmrUserGachaCount>().GetUserGachaCount(reward.settingId, reward.id);
    // No entry counts as none drawn.
    return count ? count->number : 0;
}

int GetMaxNumInBox(int eventId, int settingId)
{
    int pieces = 0;
    for (const auto* reward : GetRewards(eventId, settingId))
        pieces += reward->boxCount;
    return pieces;
}

int GetItemNumInBox(int eventId, int settingId)
{
    int pieces = GetMaxNumInBox(eventId, settingId);
    // A box of 100 with counts of 3 and 12 has 85 left. One that refills under the same id only
    // grows again once its stored counts drop.
    for (const auto& count : Store<EventSmrUserGachaCount>().GetUserGachaCounts(settingId))
        pieces -= count->number;
    return pieces;
}

int GetNextBox(int eventId, int settingId)
{
    // Box 3 leads to 4, or to 3 again when it loops. The setting must exist.
    return Master<EventSmrGachaSettingMasterAccessor>().Find(eventId, settingId)->isLoop == 1 ? settingId
                                                                                              : settingId + 1;
}

GachaDetail GetChosenDraw()
{
    return WithKnownDrawCount(Store<EventSmrUserGacha>().GetGachaDetail());
}

GachaDetail WithKnownDrawCount(GachaDetail gacha)
{
    // The fallback comes from a newly made setting, not from the saved one.
    if (!Master<EventSmrGachaDrawcountMasterAccessor>().IsExistsId(gacha.eventId, gacha.drawCountId))
        gacha.drawCountId = LocalSaveEventSmr::BoxGachaSettingData().drawCountId;
    return gacha;
}

GachaDetail CreateOneDrawGachaDetail(GachaDetail gacha)
{
    // Changes a copy; the caller's gacha keeps its own draw count.
    gacha.drawCountId = 1;
    return gacha;
}

int GetTimes(const GachaDetail& gacha)
{
    // The row must exist, which is why a choice goes through WithKnownDrawCount first.
    return Master<EventSmrGachaDrawcountMasterAccessor>().Find(gacha.eventId, gacha.drawCountId)->times;
}

int GetTickets(const GachaDetail& gacha)
{
    return Store<EventUserItem>().GetNumberByItemId(gacha.eventId, gacha.ticketId);
}

int WhyNotDraw(const GachaDetail& gacha)
{
    const int times = GetTimes(gacha);
    // Tickets are tested before prizes. Wanting 10 with 12 tickets and 7 pieces left gives the
    // message about prizes.
    if (GetTickets(gacha) < times)
        return Msg::BOX_NOT_ENOUGH_TICKETS;
    if (GetItemNumInBox(gacha.eventId, gacha.settingId) < times)
        return Msg::BOX_NOT_ENOUGH_PRIZES;
    return 0;
}

std::vector<RewardModel> DataSort(const std::vector<RewardModel>& rewards)
{
    std::vector<RewardModel> merged;
    for (const RewardModel& reward : rewards)
    {
        const auto same =
            std::ranges::find_if(merged, [&](const RewardModel& other)
                                 { return other.type == reward.type && other.masterId == reward.masterId; });
        // Entries of 5 and 3 with the same type and id become one of 8.
        if (same == merged.end())
            merged.push_back(reward);
        else
            same->number += reward.number;
    }
    // Different types can share an id; those stay in order of first appearance.
    std::ranges::stable_sort(merged, {}, &RewardModel::masterId);
    return merged;
}

} // namespace BoxGacha

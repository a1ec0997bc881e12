// The box gacha of the memory-rank point event. It stays open as long as the event's pages.

#include "api/endpoints/EventSmrGachaRequests.h"
#include "masterdata/tables/EventSmrGacha.h"
#include "masterdata/tables/EventSmrGachaDrawcount.h"
#include "masterdata/tables/EventSmrGachaReward.h"
#include "masterdata/tables/EventSmrGachaSetting.h"
#include "world/server/Handler.h"
#include "world/server/shared/Events.h"

namespace server::eventBox
{
namespace
{

using Prize = DTOEventSmrGachaReward;

struct Boxes : Record
{
    static constexpr const char* Name = "event boxes";
    EventSmrUserGachaModel event_smr_user_gacha{.currentSettingId = 1};
    std::vector<EventSmrUserGachaCountModel> event_smr_user_gacha_count;
    FIELDS(Record, event_smr_user_gacha, event_smr_user_gacha_count)

    int& Drawn(const Prize& prize)
    {
        using Count = EventSmrUserGachaCountModel;
        return RowOf(event_smr_user_gacha_count, &Count::settingId, prize.settingId, &Count::rewardId, prize.id).number;
    }
    int Left(const Prize& prize) { return prize.boxCount - Drawn(prize); }
};

Boxes& Enter(Call& call, int eventId)
{
    Known<EventSmrGachaMasterAccessor>(EnterEvent(call, eventId, EventKind::Smr).id, 1);
    Boxes& own = call.EventState<Boxes>(eventId);
    // A box may have been filled otherwise when the player drew from it.
    std::erase_if(own.event_smr_user_gacha_count, [&](const auto& count)
                  { return !Master<EventSmrGachaRewardMasterAccessor>().IsExistsId(eventId, count.rewardId); });
    return own;
}

/// Refuses any but the current box.
std::vector<const Prize*> PrizesOf(const Boxes& own, int eventId, int settingId)
{
    Require(settingId == own.event_smr_user_gacha.currentSettingId, "この箱はいま開いていません");
    return AllWith(Master<EventSmrGachaRewardMasterAccessor>().All(eventId), &Prize::settingId, settingId);
}

void Info(Call& call, const EventPostData& post)
{
    Enter(call, post.eventId);
}

void Draw(Call& call, const EventSmrGachaDrawPost& post)
{
    Boxes& own = Enter(call, post.eventId);
    const auto prizes = PrizesOf(own, post.eventId, post.settingId);
    const int times = Known<EventSmrGachaDrawcountMasterAccessor>(post.eventId, post.drawCountId).times;
    const int ticketId = Known<EventSmrGachaMasterAccessor>(post.eventId, 1).ticketId;
    Take(call, Good(RewardType::EVENTITEM, ticketId, times, post.eventId), Reason::Gacha);

    const auto left = [&](const Prize* prize) { return own.Left(*prize); };
    for (int time = 0; time < times; ++time)
    {
        Require(std::ranges::any_of(prizes, left), "箱の中身が足りません。", Code::Lacking);
        const Prize& prize = *call.chance.Draw(prizes, left);
        ++own.Drawn(prize);
        Grant(call, prize.rewards, Reason::Gacha);
    }
}

/// The counts of a box that refills itself go out as 0, since the game merges them into those that it has.
void ResetBox(Call& call, const EventSmrGachaResetPost& post)
{
    Boxes& own = Enter(call, post.eventId);
    const auto prizes = PrizesOf(own, post.eventId, post.currentSettingId);
    const bool isLoop = Known<EventSmrGachaSettingMasterAccessor>(post.eventId, post.currentSettingId).isLoop == 1;
    for (const Prize* prize : prizes)
        Require(own.Left(*prize) == 0 || (!isLoop && prize->isResetItem == 0), "まだ次の箱には進めません");

    if (isLoop)
        for (const Prize* prize : prizes)
            own.Drawn(*prize) = 0;
    else
        own.event_smr_user_gacha.currentSettingId =
            Known<EventSmrGachaSettingMasterAccessor>(post.eventId, post.currentSettingId + 1).id;
}

/// drawn EVENT PRIZE...: all pieces of these prizes are out of their boxes
void PrepareDrawn(Call& call, Words& words)
{
    for (const int eventId = words.Number(); words.More();)
    {
        const Prize& prize = Known<EventSmrGachaRewardMasterAccessor>(eventId, words.Number());
        Enter(call, eventId).Drawn(prize) = prize.boxCount;
    }
}

const Subject subject({
    .endpoints = {Handles<EventSmrGachaInfoRequest>(Info), Handles<EventSmrGachaDrawRequest>(Draw),
                  Handles<EventSmrGachaResetRequest>(ResetBox)},
    .lines = {{"drawn", PrepareDrawn}},
});

} // namespace
} // namespace server::eventBox

// The memory-rank point event: arriving, the memory rank, the lanes and the flash battles that they set off.

#include "api/endpoints/EventSmrBattleRequests.h"
#include "api/endpoints/EventSmrRequests.h"
#include "masterdata/tables/EventItem.h"
#include "masterdata/tables/EventSmrConstant.h"
#include "masterdata/tables/EventSmrFlashbattleRaredropitem.h"
#include "masterdata/tables/EventSmrFlashbattleStage.h"
#include "masterdata/tables/EventSmrFlashbattleTerm.h"
#include "masterdata/tables/EventSmrMemoryrank.h"
#include "masterdata/tables/EventSmrQuestStage.h"
#include "masterdata/tables/EventSmrQuestStorygauge.h"
#include "masterdata/tables/EventSmrRewardLaneclear.h"
#include "rules/DataConvertUtil.h"
#include "world/server/Handler.h"
#include "world/server/shared/EventRanking.h"
#include "world/server/shared/Events.h"

namespace server::eventSmr
{
namespace
{

struct Smr : Record
{
    static constexpr const char* Name = "event smr";
    EventSmrUserStatusModel event_smr_user_status;
    EventSmrUserMemoryrankModel event_smr_user_memoryrank{.rank = 1};
    std::vector<EventSmrUserBattleLaneModel> event_smr_user_battle_lane;
    std::vector<EventSmrUserBattleFlashModel> event_smr_user_battle_flash;
    std::vector<EventSmrUserBattleFlashRewardCountModel> event_smr_user_battle_flash_reward_count;
    FIELDS(Record, event_smr_user_status, event_smr_user_memoryrank, event_smr_user_battle_lane,
           event_smr_user_battle_flash, event_smr_user_battle_flash_reward_count)
};

Smr& Enter(Call& call, int eventId, During during = During::Pages)
{
    return call.EventState<Smr>(EnterEvent(call, eventId, EventKind::Smr, during).id);
}

void Check(Call& call, const EventPostData& post, EventSmrUserCheckResponseData& answer)
{
    AnswerUserCheck(call, post.eventId, Enter(call, post.eventId).event_smr_user_status, answer);
}

void Info(Call& call, const EventPostData& post, EventSmrUserInfoResponseData& answer)
{
    Enter(call, post.eventId);
    answer.event_ranking_myself = OwnStanding(call, post.eventId);
}

// The memory rank. Its number stays at the repeating row, however often that is passed.

void RankInfo(Call& call, const EventPostData& post)
{
    Enter(call, post.eventId);
}

int TimesReached(int eventId, const DTOEventSmrMemoryrank& rank, int experience)
{
    if (rank.isRepeatable == 0)
        return experience >= rank.totalExperience;
    const int over = experience - Master<EventSmrMemoryrankMasterAccessor>().GetMax(eventId).totalExperience;
    return over > 0 && rank.totalExperience > 0 ? over / rank.totalExperience : 0;
}

void RankUp(Call& call, const EventSmrUserMemoryRankupPostData& post, EventSmrUserMemoryRankupResponseData& answer)
{
    Smr& own = Enter(call, post.eventId);
    const DTOEventItem& item = Known<EventItemMasterAccessor>(post.eventId, post.consumeItem.itemId);
    Require(item.type == "MemoryRankUpItem", "このアイテムは使えません");
    Take(call, Good(RewardType::EVENTITEM, item.id, Count(post.consumeItem.quantity, item.upperLimit), post.eventId));

    EventSmrUserMemoryrankModel& memory = own.event_smr_user_memoryrank;
    const int before = memory.experience;
    memory.experience += item.effect * post.consumeItem.quantity;
    for (const DTOEventSmrMemoryrank& rank : Master<EventSmrMemoryrankMasterAccessor>().All(post.eventId))
    {
        const int times =
            TimesReached(post.eventId, rank, memory.experience) - TimesReached(post.eventId, rank, before);
        if (times == 0)
            continue;
        memory.rank = rank.id;
        Grant(call, Goods(rank.reward) * times, Reason::Event);
        own.event_smr_user_status.bonusPointRate += rank.bonusPoint * times;
        for (int time = 0; time < times; ++time)
            Grant(call, DrawLots(call, rank.lotReward), Reason::Event);
        for (int draw = 0; draw < rank.drawCollectionPhoto * times; ++draw)
            if (const int photoId = DrawPhoto(call, post.eventId))
                answer.reward_collection_id.push_back(photoId);
    }
}

// Flash battles: one member, for so many minutes.

bool IsFlashRunning(const Call& call, const EventSmrUserStatusModel& status)
{
    return call.now < Date(status.battleFlashExpireAt);
}

void BeginFlash(Call& call, int eventId, int memberId)
{
    const int minutes = Master<EventSmrConstantMasterAccessor>().GetIntValue(eventId, "FLASH_BATTLE_MINUTES");
    EventSmrUserStatusModel& status = call.EventState<Smr>(eventId).event_smr_user_status;
    status.battleFlashMemberId = memberId;
    status.battleFlashExpireAt =
        std::min(call.now.AddSeconds(minutes * 60), Date(Known<EventsMasterAccessor>(eventId).endAt)).Format();
}

/// Each win has its chance, unless one is running or no term is.
bool SetOffFlash(Call& call, int eventId, int rate, int wins)
{
    const auto* term =
        FirstWhere(Master<EventSmrFlashbattleTermMasterAccessor>().All(eventId), IsOpen<DTOEventSmrFlashbattleTerm>);
    if (!term || IsFlashRunning(call, call.EventState<Smr>(eventId).event_smr_user_status))
        return false;
    for (int win = 0; win < wins; ++win)
        if (call.chance.Percent(rate))
        {
            const std::vector<int> memberIds = Cells::Ints(term->memberId, '|');
            BeginFlash(call, eventId, call.chance.Pick(memberIds));
            return true;
        }
    return false;
}

Stage FlashStage(const auto& post)
{
    return EventStage(Known<EventSmrFlashbattleStageMasterAccessor>(post.eventId, post.memberId, post.battleId),
                      post.eventId, post.memberId, std::to_underlying(SmrEventStageType::FlashBattle));
}

std::vector<int>& FlashClears(Smr& own, int memberId)
{
    return RowOf(own.event_smr_user_battle_flash, &EventSmrUserBattleFlashModel::memberId, memberId).clearBattleIds;
}

Smr& EnterFlash(Call& call, const auto& post)
{
    Smr& own = Enter(call, post.eventId, During::Play);
    Require(IsFlashRunning(call, own.event_smr_user_status) &&
                own.event_smr_user_status.battleFlashMemberId == post.memberId,
            "フラッシュバトルは終了しました。", Code::EventOver);
    return own;
}

/// One of the member's rare rewards that have not reached their limit.
void DropRareReward(Call& call, Smr& own, const Stage& stage)
{
    using Count = EventSmrUserBattleFlashRewardCountModel;
    const auto got = [&](const DTOEventSmrFlashbattleRaredropitem& rare) -> int&
    {
        return RowOf(own.event_smr_user_battle_flash_reward_count, &Count::memberId, stage.memberId, &Count::rewardId,
                     rare.id)
            .number;
    };
    const auto weight = [&](const auto& rare) { return got(rare) < rare.upperLimit ? rare.rate : 0; };
    const auto& rares = Master<EventSmrFlashbattleRaredropitemMasterAccessor>().All(stage.eventId, stage.memberId);
    if (std::ranges::none_of(rares, weight))
        return;
    const auto& rare = call.chance.Draw(rares, weight);
    ++got(rare);
    Grant(call, rare.reward, Reason::EventSmrRareDrop);
}

EventBattleResultModel WinFlash(Call& call, Smr& own, const Stage& stage, Wins wins)
{
    for (int win = 0; win < wins.times; ++win)
        if (call.chance.Percent(static_cast<const DTOEventSmrFlashbattleStage&>(stage.row).rareDropRate))
            DropRareReward(call, own, stage);
    return EarnPoints(call, stage, wins, own.event_smr_user_status.bonusPointRate);
}

void StartFlash(Call& call, const EventMemberBattleStartPostData& post)
{
    EnterFlash(call, post);
    StartBattle(call, FlashStage(post), post);
}

/// A battle that began in time counts, however late it ends.
void EndFlash(Call& call, const EventMemberBattleEndPostData& post, EventSmrBattleFlashEndResponseData& answer)
{
    Smr& own = Enter(call, post.eventId, During::BattleEnd);
    const Stage stage = FlashStage(post);
    if (!EndBattle(call, stage, post).isWon)
        return;
    if (AddOnce(FlashClears(own, post.memberId), post.battleId))
        PayFirstClear(call, stage);
    answer.event_battle_result = WinFlash(call, own, stage, {});
}

void SkipFlash(Call& call, const EventMemberBattleSkipPostData& post, EventSmrBattleFlashSkipResponseData& answer)
{
    Smr& own = EnterFlash(call, post);
    const Stage stage = FlashStage(post);
    Require(Contains(FlashClears(own, post.memberId), post.battleId), "一度クリアするとスキップできます");
    const Wins wins = SkipEventBattle(call, stage, post.deckNo, post.consumeItem);
    Require(wins.bySpecialTicket, "このチケットは使えません");
    answer.event_battle_result = WinFlash(call, own, stage, wins);
}

void RetireFlash(Call& call, const EventPostData& post)
{
    Enter(call, post.eventId).event_smr_user_status.battleFlashExpireAt.clear();
    RetireBattle(call);
}

// Lanes: a stage opens when all before it are cleared.

const DTOEventSmrQuestStage& LaneRow(const auto& post)
{
    return Known<EventSmrQuestStageMasterAccessor>(post.eventId, post.battleId);
}

Stage LaneStage(const auto& post)
{
    return EventStage(LaneRow(post), post.eventId, 0, std::to_underlying(SmrEventStageType::Quest));
}

EventSmrUserBattleLaneModel& LaneOf(Smr& own, const DTOEventSmrQuestStage& row)
{
    return RowOf(own.event_smr_user_battle_lane, &EventSmrUserBattleLaneModel::laneId, row.laneId);
}

bool IsClearedBelow(int eventId, const EventSmrUserBattleLaneModel& lane, int level)
{
    return std::ranges::all_of(
        Master<EventSmrQuestStageMasterAccessor>().All(eventId), [&](const DTOEventSmrQuestStage& row)
        { return row.laneId != lane.laneId || row.level >= level || Contains(lane.clearBattleIds, row.id); });
}

void PayLaneClear(Call& call, int eventId, int laneId, std::string& receivedIds)
{
    for (const auto* reward : AllWith(Master<EventSmrRewardLaneclearMasterAccessor>().All(eventId),
                                      &DTOEventSmrRewardLaneclear::laneNumber, laneId))
    {
        Grant(call, reward->rewards, Reason::EventLaneClear);
        receivedIds += fmt::format("{}{}", receivedIds.empty() ? "" : "|", reward->id);
    }
}

void FillStoryGauge(Call& call, int eventId, EventSmrUserBattleLaneModel& lane, int gain,
                    EventBattleResultModel& result)
{
    result.addStoryGauge = gain;
    lane.storyGaugeExperience += gain;
    for (const auto* step : Master<EventSmrQuestStorygaugeMasterAccessor>().GetByLaneId(eventId, lane.laneId))
        if (step->releaseStoryId != 0 && step->totalStoryGaugeExperience <= lane.storyGaugeExperience &&
            ReleaseEventStory(call, eventId, step->releaseStoryId))
            result.releaseStoryId.push_back(step->releaseStoryId);
}

void WinLane(Call& call, Smr& own, const auto& post, Wins wins, auto& answer)
{
    const DTOEventSmrQuestStage& row = LaneRow(post);
    std::vector<RewardModel> memories;
    for (int win = 0; win < wins.times; ++win)
        std::ranges::copy(DrawLots(call, row.memoryRankLotReward), std::back_inserter(memories));
    Grant(call, DataConvertUtil::GetDistinctRewardModels(memories), Reason::Quest);
    if (wins.bySpecialTicket)
        Grant(call, Goods(row.specialSkipTicketReward) * wins.times, Reason::Quest);

    answer.event_battle_result = EarnPoints(call, LaneStage(post), wins, own.event_smr_user_status.bonusPointRate);
    FillStoryGauge(call, post.eventId, LaneOf(own, row), row.storyGaugeEffect * wins.times, answer.event_battle_result);
    answer.occurBattleFlash = SetOffFlash(call, post.eventId, row.flashRate, wins.times);
}

void StartLane(Call& call, const EventBattleStartPostData& post)
{
    Smr& own = Enter(call, post.eventId, During::Play);
    EventSmrUserBattleLaneModel& lane = LaneOf(own, LaneRow(post));
    Require(IsClearedBelow(post.eventId, lane, LaneRow(post).level), "このバトルはまだ遊べません");
    StartBattle(call, LaneStage(post), post);
    AddOnce(lane.playedBattleIds, post.battleId);
}

void EndLane(Call& call, const EventBattleEndPostData& post, EventSmrBattleEndResponseData& answer)
{
    Smr& own = Enter(call, post.eventId, During::BattleEnd);
    if (!EndBattle(call, LaneStage(post), post).isWon)
        return;
    if (EventSmrUserBattleLaneModel& lane = LaneOf(own, LaneRow(post)); AddOnce(lane.clearBattleIds, post.battleId))
    {
        PayFirstClear(call, LaneStage(post));
        if (EventUtil::IsLaneCleared(post.eventId, lane.laneId, lane.clearBattleIds))
            PayLaneClear(call, post.eventId, lane.laneId, own.event_smr_user_status.receivedLaneClearRewardIds);
    }
    WinLane(call, own, post, {}, answer);
}

void SkipLane(Call& call, const EventBattleSkipPostData& post, EventSmrBattleSkipResponseData& answer)
{
    Smr& own = Enter(call, post.eventId, During::Play);
    Require(Contains(LaneOf(own, LaneRow(post)).clearBattleIds, post.battleId), "一度クリアするとスキップできます");
    WinLane(call, own, post, SkipEventBattle(call, LaneStage(post), post.deckNo, post.consumeItem), answer);
}

/// smr-stages EVENT BATTLE...: he has joined the event, and cleared these stages
void PrepareLanes(Call& call, Words& words)
{
    const int eventId = words.Number();
    Smr& own = Enter(call, eventId);
    own.event_smr_user_status.statusId = std::to_underlying(EventUserStatus::STATUS_ID_START);
    while (words.More())
    {
        const auto& row = Known<EventSmrQuestStageMasterAccessor>(eventId, words.Number());
        AddOnce(LaneOf(own, row).clearBattleIds, row.id);
    }
}

/// flash EVENT MEMBER BATTLE...: that member's flash battle begins, with these stages cleared
void PrepareFlash(Call& call, Words& words)
{
    const int eventId = words.Number();
    const int memberId = words.Number();
    Smr& own = Enter(call, eventId);
    BeginFlash(call, eventId, memberId);
    while (words.More())
        AddOnce(FlashClears(own, memberId),
                Known<EventSmrFlashbattleStageMasterAccessor>(eventId, memberId, words.Number()).id);
}

const Subject subject({
    .endpoints = {Handles<EventSmrUserCheckRequest>(Check), Handles<EventSmrUserInfoRequest>(Info),
                  Handles<EventMemoryRankRequest>(RankInfo), Handles<EventSmrUserMemoryRankupRequest>(RankUp),
                  Handles<EventSmrBattleStartRequest>(StartLane), Handles<EventSmrBattleEndRequest>(EndLane),
                  Handles<EventSmrBattleSkipRequest>(SkipLane), Handles<EventSmrBattleFlashStartRequest>(StartFlash),
                  Handles<EventSmrBattleFlashEndRequest>(EndFlash), Handles<EventSmrBattleFlashSkipRequest>(SkipFlash),
                  Handles<EventSmrBattleFlashRetireRequest>(RetireFlash)},
    .lines = {{"smr-stages", PrepareLanes}, {"flash", PrepareFlash}},
});

} // namespace
} // namespace server::eventSmr

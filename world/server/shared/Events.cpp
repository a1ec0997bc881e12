#include "world/server/shared/Events.h"

#include "masterdata/tables/EventItem.h"
#include "masterdata/tables/EventKrsCollectionphoto.h"
#include "masterdata/tables/EventKrsLoginBonus.h"
#include "masterdata/tables/EventKrsRewardPoint.h"
#include "masterdata/tables/EventMesLoginBonus.h"
#include "masterdata/tables/EventMesRewardPoint.h"
#include "masterdata/tables/EventSmrCollectionphoto.h"
#include "masterdata/tables/EventSmrLoginBonus.h"
#include "masterdata/tables/EventSmrRewardLimitedPoint.h"
#include "masterdata/tables/EventSmrRewardLimitedTerm.h"
#include "masterdata/tables/EventSmrRewardPoint.h"
#include "rules/EventCardUtil.h"
#include "world/server/Handler.h"
#include "world/server/shared/Holdings.h"
#include "world/server/subjects/Story.h"

namespace server
{
namespace
{

constexpr std::int64_t mostPoints = 999'999'999;

struct EventVisits : Record
{
    static constexpr const char* Name = "event visits";
    std::string resetAt; // of the last login bonus
    FIELDS(Record, resetAt)
};

template<class Table>
void GiveNextLoginBonus(Call& call, int eventId, std::vector<int>& givenIds)
{
    const auto* next = FirstWhere(Master<Table>().All(eventId),
                                  [&](const auto& bonus) { return IsOpen(bonus) && !Contains(givenIds, bonus.id); });
    if (!next || !BeginsNewDay(call, call.EventState<EventVisits>(eventId).resetAt, Reset::AtResetHour))
        return;
    givenIds.push_back(next->id);
    Grant(call, next->rewards, Reason::EventLoginBonus);
}

template<class Model>
Points Read(const Model& model)
{
    if constexpr (requires { model.firstTermPoint; })
        return {model.point, model.firstTermPoint, model.secondTermPoint};
    else
        return {model.point};
}

template<class Model>
void Add(Model& model, int points, bool isSecondHalf)
{
    model.point += points;
    if constexpr (requires { model.firstTermPoint; })
        (isSecondHalf ? model.secondTermPoint : model.firstTermPoint) += points;
}

/// A repeatable row is given at every multiple of its points.
template<class Row>
void GivePointRewards(Call& call, const std::vector<Row>& rows, std::int64_t before, std::int64_t after)
{
    for (const Row& row : rows)
    {
        std::int64_t times = before < row.eventPoint && row.eventPoint <= after;
        if constexpr (requires { row.isRepeatable; })
            if (row.isRepeatable == 1 && row.eventPoint > 0)
                times = after / row.eventPoint - before / row.eventPoint;
        if (times > 0)
            Grant(call, Goods(row.rewards) * static_cast<int>(times), Reason::EventTotalPoints);
    }
}

/// The memory-rank point event's first term counts the points of the first half, a later one those of the second.
/// The last term that has begun pays, also for a battle that ends after it: the game marks a reward by the points
/// alone.
void GiveTermRewards(Call& call, int eventId, const Points& before, const Points& after)
{
    const auto& terms = Master<EventSmrRewardLimitedTermMasterAccessor>().All(eventId);
    const DTOEventSmrRewardLimitedTerm* term = nullptr;
    for (const auto& one : terms)
        if (Date(one.startAt) <= call.now)
            term = &one;
    if (!term)
        return;
    const auto half = term == &terms.front() ? &Points::firstHalf : &Points::secondHalf;
    for (const auto& row : Master<EventSmrRewardLimitedPointMasterAccessor>().All(eventId))
        if (row.termId == term->id && before.*half < row.eventPoint && row.eventPoint <= after.*half)
            Grant(call, row.rewards, Reason::EventChallenge);
}

const BaseDTOEventStage& EventRowOf(const Stage& stage)
{
    return static_cast<const BaseDTOEventStage&>(stage.row);
}

template<class Table>
int DrawLackingPhoto(Call& call, int eventId)
{
    std::vector<int>& ownIds = call.EventState<EventPhotos>(eventId).event_user_collection_photo.collectionPhotoIds;
    const auto lacking = AllWhere(Master<Table>().All(eventId),
                                  [&](const auto& photo) { return photo.rate > 0 && !Contains(ownIds, photo.id); });
    return lacking.empty() ? 0 : ownIds.emplace_back(call.chance.Draw(lacking, &BaseDTOEventCollectionPhoto::rate)->id);
}

} // namespace

const DTOEvents& EnterEvent(Call& call, int eventId, EventKind kind, During during)
{
    Require(EventUtil::GetKind(Known<EventsMasterAccessor>(eventId).id) == kind, "選んだものが見つかりません");
    return EnterEvent(call, eventId, during);
}

const DTOEvents& EnterEvent(Call& call, int eventId, During during)
{
    constexpr const char* over = "イベントは終了しました。";
    const DTOEvents& event = Known<EventsMasterAccessor>(eventId);
    Require(call.now >= Date(event.startAt), "イベントはまだ始まっていません。", Code::Closed);
    Require(during != During::BattleEnd || call.now <= Date(event.battleGraceAt), over, Code::BattleTooLate);
    Require(call.now <= Date(event.completedAt), over, Code::Closed);
    Require(during != During::Play || call.now <= Date(event.endAt), over, Code::EventOver);

    call.EventState<EventPoints>(eventId);
    call.EventState<EventStories>(eventId);
    call.EventState<EventPhotos>(eventId);
    return event;
}

void GiveLoginBonus(Call& call, const DTOEvents& event, std::vector<int>& loginBonusIds)
{
    const EventKind kind = EventUtil::GetKind(event.id);
    if (kind == EventKind::Krs)
        GiveNextLoginBonus<EventKrsLoginBonusMasterAccessor>(call, event.id, loginBonusIds);
    else if (kind == EventKind::Mes)
        GiveNextLoginBonus<EventMesLoginBonusMasterAccessor>(call, event.id, loginBonusIds);
    else if (kind == EventKind::Smr)
        GiveNextLoginBonus<EventSmrLoginBonusMasterAccessor>(call, event.id, loginBonusIds);
}

DueStory AdvanceStatus(Call& call, const DTOEvents& event, int& statusId)
{
    using enum EventUserStatus;
    const auto reach = [&](EventUserStatus status, int storyId)
    {
        statusId = std::to_underlying(status);
        if (storyId != 0)
            ReleaseEventStory(call, event.id, storyId);
        return storyId;
    };
    if (EventUserStatus(statusId) == STATUS_ID_DEFAULT)
        return {.prologueStoryId = reach(STATUS_ID_START, event.prologueStoryId)};
    if (EventUserStatus(statusId) == STATUS_ID_START && call.now >= Date(event.resultStartAt))
        return {.epilougeStoryId = reach(STATUS_ID_END, event.epilougeStoryId)};
    return {};
}

Points PointsOf(Call& call, int eventId, int memberId)
{
    EventPoints& own = call.EventState<EventPoints>(eventId);
    const EventKind kind = EventUtil::GetKind(eventId);
    if (kind != EventKind::Krs)
        return kind == EventKind::Mes ? Read(own.event_mes_user_point) : Read(own.event_smr_user_point);
    if (memberId == 0)
        return Read(own.event_krs_user_point_total);
    const auto* withHim = FindRow(own.event_krs_user_point_member, &EventKrsUserPointMemberModel::memberId, memberId);
    return withHim ? Read(*withHim) : Points();
}

EventBattleResultModel AddPoints(Call& call, int eventId, int memberId, std::int64_t points)
{
    EventPoints& own = call.EventState<EventPoints>(eventId);
    const Points before = PointsOf(call, eventId, memberId);
    const Points withAll = PointsOf(call, eventId);
    const int added = static_cast<int>(std::clamp<std::int64_t>(points, 0, mostPoints - withAll.all));
    const bool isSecondHalf = call.now >= Date(Known<EventsMasterAccessor>(eventId).secondHalfStartAt);
    const auto reward = [&](const auto& rows) { GivePointRewards(call, rows, before.all, before.all + added); };

    const EventKind kind = EventUtil::GetKind(eventId);
    if (kind == EventKind::Krs)
    {
        Require(Master<EventKrsRewardPointMasterAccessor>().IsExists(eventId, memberId), "選んだものが見つかりません");
        Add(RowOf(own.event_krs_user_point_member, &EventKrsUserPointMemberModel::memberId, memberId), added,
            isSecondHalf);
        Add(own.event_krs_user_point_total, added, isSecondHalf);
        reward(Master<EventKrsRewardPointMasterAccessor>().All(eventId, memberId));
    }
    else if (kind == EventKind::Mes)
    {
        Add(own.event_mes_user_point, added, isSecondHalf);
        reward(Master<EventMesRewardPointMasterAccessor>().All(eventId));
    }
    else
    {
        Add(own.event_smr_user_point, added, isSecondHalf);
        reward(Master<EventSmrRewardPointMasterAccessor>().All(eventId));
        GiveTermRewards(call, eventId, before, PointsOf(call, eventId));
    }
    Report(call, {.what = Did::EarnEventPoints, .count = added, .memberId = memberId, .eventId = eventId});

    const Points after = PointsOf(call, eventId, memberId);
    return {.beforePoint = static_cast<int>(before.all),
            .afterPoint = static_cast<int>(after.all),
            .beforeFirstTermPoint = static_cast<int>(before.firstHalf),
            .afterFirstTermPoint = static_cast<int>(after.firstHalf),
            .beforeSecondTermPoint = static_cast<int>(before.secondHalf),
            .afterSecondTermPoint = static_cast<int>(after.secondHalf),
            .beforeFirstHalfTotalPoint = static_cast<int>(withAll.firstHalf)};
}

int BonusRate(Call& call, int eventId, int memberId)
{
    std::vector<EventCardUtil::Holding> holdings;
    for (const UserCardModel& card : call.State<Cards>().user_card)
        holdings.push_back({.cardId = card.cardId, .evolve = card.evolve});
    for (const UserCardStorageModel& copies : call.State<Belongings>().user_card_storage)
        holdings.push_back({.cardId = copies.cardId, .number = copies.number});

    int rate = 0;
    for (const auto& card : EventCardUtil::GetBestCards(eventId, memberId, holdings))
        rate += card.rate;
    if (EventUtil::GetKind(eventId) == EventKind::Krs)
        rate +=
            EventCardUtil::GetBonusBadgeRate(eventId, memberId, [&](int badgeId)
                                             { return Held(call, Good(RewardType::EVENTITEM, badgeId, 1, eventId)); });
    return rate;
}

Stage EventStage(const BaseDTOEventStage& row, int eventId, int memberId, int eventStageType)
{
    return {row, BattleStageType::Event, memberId, eventId, eventStageType};
}

Wins SkipEventBattle(Call& call, const Stage& stage, int deckNo, const ConsumeItemModel& tickets)
{
    const BaseDTOEventStage& row = EventRowOf(stage);
    const RewardModel ticket = Good(RewardType::EVENTITEM, tickets.itemId, 1, stage.eventId);
    if (tickets.itemId == 0 || tickets.itemId != row.specialskipticketId)
    {
        Require(tickets.itemId == row.skipticketId, "このチケットは使えません");
        SkipBattle(call, stage, deckNo, tickets.quantity, ticket);
        return {tickets.quantity};
    }
    Take(call, Goods(ticket) * Count(tickets.quantity, EventUtil::GetSpecialSkipTicketLimit(stage.eventId)));
    PayWins(call, stage, Party::Of(call, deckNo), tickets.quantity);
    return {tickets.quantity, true};
}

EventBattleResultModel EarnPoints(Call& call, const Stage& stage, Wins wins, int moreRate)
{
    const BaseDTOEventStage& row = EventRowOf(stage);
    // Rounded for each win, so that skips give what as many battles would.
    const auto share = [&](int percent) { return row.eventPoint * percent / 100 * wins.times; };
    const int ofStage = share(100);
    const int ofCards = share(BonusRate(call, stage.eventId, stage.memberId) + moreRate);
    const int ofTickets =
        wins.bySpecialTicket ? share(Known<EventItemMasterAccessor>(stage.eventId, row.specialskipticketId).effect) : 0;

    EventBattleResultModel result = AddPoints(call, stage.eventId, stage.memberId, ofStage + ofCards + ofTickets);
    result.baseStageEventPoint = ofStage;
    result.addBonusEventPoint = ofCards;
    result.addSpacialSkipEventPoint = ofTickets;
    return result;
}

bool ReleaseEventStory(Call& call, int eventId, int storyId)
{
    return AddOnce(call.EventState<EventStories>(eventId).event_user_story.releasedStoryIds, storyId);
}

int DrawPhoto(Call& call, int eventId)
{
    return EventUtil::GetKind(eventId) == EventKind::Krs
               ? DrawLackingPhoto<EventKrsCollectionphotoMasterAccessor>(call, eventId)
               : DrawLackingPhoto<EventSmrCollectionphotoMasterAccessor>(call, eventId);
}

} // namespace server

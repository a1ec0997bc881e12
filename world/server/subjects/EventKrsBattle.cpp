// The stages of the boyfriend ranking event: quests fill the hearts and earn dates, dates earn a special date.

#include "api/endpoints/EventKrsBattleRequests.h"
#include "masterdata/tables/EventKrsConstant.h"
#include "masterdata/tables/EventKrsDate.h"
#include "masterdata/tables/EventKrsQuest.h"
#include "masterdata/tables/EventKrsSpecialdate.h"
#include "masterdata/tables/Events.h"
#include "world/server/Handler.h"
#include "world/server/shared/EventRanking.h"
#include "world/server/shared/Events.h"
#include "world/server/subjects/EventKrs.h"

namespace server::eventKrsBattle
{
namespace
{
using Names = EventKrsConstantMasterAccessor;

/// A stage that a post names, with what the player has done on its kind.
template<class Table, KrsEventStageType type, std::vector<EventKrsUserBattleModel> Courtship::* battlesOfKind>
struct Visit
{
    Visit(Call& call, const auto& post, During during)
        : event(EnterEvent(call, post.eventId, EventKind::Krs, during)),
          row(Known<Table>(post.eventId, post.memberId, post.battleId)),
          stage(EventStage(row, post.eventId, post.memberId, std::to_underlying(type))),
          status(call.EventState<EventKrsStatus>(post.eventId).event_krs_user_status),
          courtship(call.EventState<Courtship>(post.eventId)),
          member(RowOf(courtship.event_krs_user_member, &EventKrsUserMemberModel::memberId, post.memberId)),
          battles(RowOf(courtship.*battlesOfKind, &EventKrsUserBattleModel::memberId, post.memberId))
    {
    }

    const DTOEvents& event;
    const typename Table::Dto& row;
    const Stage stage;
    const EventKrsUserStatusModel& status;
    Courtship& courtship;
    EventKrsUserMemberModel& member;
    EventKrsUserBattleModel& battles;
};
using Quest = Visit<EventKrsQuestMasterAccessor, KrsEventStageType::Quest, &Courtship::event_krs_user_battle_quest>;
using Dating = Visit<EventKrsDateMasterAccessor, KrsEventStageType::Date, &Courtship::event_krs_user_battle_date>;
using SpecialDate = Visit<EventKrsSpecialdateMasterAccessor, KrsEventStageType::SpecialDate,
                          &Courtship::event_krs_user_battle_specialdate>;

bool IsOnSpecialDate(const Call& call, const EventKrsUserMemberModel& member)
{
    return call.now < Date(member.specialdateExpireAt);
}

// ---- What each kind asks before so many visits ----

void Admit(Call&, Quest&, int) {}

void Admit(Call& call, Dating& date, int times)
{
    Require(!IsOnSpecialDate(call, date.member), "いまはスペシャルデートの時間です");
    Require(date.member.dateRemainCount >= times, "デートの回数が足りません", Code::Lacking);
    const std::int64_t beforeTheLast =
        date.member.specialdateGauge + std::int64_t(date.row.specialdateGaugeEffect) * (times - 1);
    Require(beforeTheLast < eventKrs::ConstantOf(date.event.id, Names::GAUGE_SPECIALDATE_MAX), "この数は選べません");
    date.member.dateRemainCount -= times;
}

void Admit(Call& call, SpecialDate& date, int)
{
    Require(IsOnSpecialDate(call, date.member), "スペシャルデートの時間は終わりました", Code::EventOver);
}

// ---- What each kind adds for so many wins ----

void Advance(Call& call, Quest& quest, int times, int day, auto& answer)
{
    const int eventId = quest.event.id;
    const int max = eventKrs::ConstantOf(eventId, Names::GAUGE_DATE_MAX);
    const int gauge = quest.member.dateGauge + quest.row.dateGaugeEffect * times;
    quest.member.dateGauge = gauge % max;
    quest.member.dateRemainCount += gauge / max;

    const int memberId = quest.member.memberId;
    answer.event_krs_user_emotion = {MakeRow(
        eventKrs::AddEmotion(call, eventId, memberId, day, quest.row.emotionId, quest.row.emotionExperience * times))};
    answer.event_krs_user_relationship = {MakeRow(eventKrs::RelationshipOf(call, eventId, memberId, day))};
}

void Advance(Call& call, Dating& date, int times, int, auto& answer)
{
    const int max = eventKrs::ConstantOf(date.event.id, Names::GAUGE_SPECIALDATE_MAX);
    const int gauge = date.member.specialdateGauge + date.row.specialdateGaugeEffect * times;
    const bool isSecondHalf = EventUtil::IsSecondHalfPeriod(date.event.id);
    const DateTime endOfPlay = Date(isSecondHalf ? date.event.endAt : date.event.firstHalfBattleGraceAt);
    answer.occurSpecialdate = gauge >= max && call.now < endOfPlay;
    date.member.specialdateGauge = answer.occurSpecialdate ? gauge % max : std::min(gauge, max - 1);
    if (answer.occurSpecialdate)
    {
        const int minutes = eventKrs::ConstantOf(date.event.id, "SPECIALDATE_MINUTES");
        date.member.specialdateExpireAt = std::min(call.now.AddSeconds(minutes * 60), endOfPlay).Format();
    }
}

void Advance(Call&, SpecialDate&, int, int, auto&) {}

// ---- The course of all three ----

void Enter(Call& call, auto& visit, int times)
{
    const int eventId = visit.event.id;
    Require(eventKrs::Today(eventId) != 0, "後半が始まるまでお待ちください。", Code::EventOver);
    Require(visit.status.favoriteMemberId == visit.member.memberId &&
                (visit.status.isDestinyChoice || !EventUtil::IsSecondHalfPeriod(eventId)),
            "一緒に過ごすメンバーを選んでください", Code::EventOver);
    Admit(call, visit, times);
}

void Win(Call& call, auto& visit, Wins wins, int day, auto& answer)
{
    EventBattleResultModel result = EarnPoints(call, visit.stage, wins);
    result.beforeDateGuage = visit.member.dateGauge;
    result.beforeDateRemainCount = visit.member.dateRemainCount;
    result.beforeSpecialdateGauge = visit.member.specialdateGauge;
    Advance(call, visit, wins.times, day, answer);
    result.afterDateGuage = visit.member.dateGauge;
    result.afterDateRemainCount = visit.member.dateRemainCount;
    result.afterSpecialdateGauge = visit.member.specialdateGauge;
    answer.event_battle_result = result;
}

template<class Kind, class Post>
void Start(Call& call, const Post& post)
{
    Kind visit(call, post, During::Play);
    Enter(call, visit, 1);
    StartBattle(call, visit.stage, post);
    AddOnce(visit.battles.playedBattleIds, post.battleId);
    visit.courtship.battleDay = eventKrs::Today(post.eventId);
}

template<class Kind, class Answer>
void End(Call& call, const EventMemberBattleEndPostData& post, Answer& answer)
{
    Kind visit(call, post, During::BattleEnd);
    if (EndBattle(call, visit.stage, post).isWon)
    {
        if (AddOnce(visit.battles.clearBattleIds, post.battleId))
            PayFirstClear(call, visit.stage);
        const int today = eventKrs::Today(post.eventId);
        Win(call, visit, {}, today != 0 ? today : visit.courtship.battleDay, answer);
    }
    answer.event_ranking_myself = OwnStanding(call, post.eventId);
}

template<class Kind, class Post, class Answer>
void Skip(Call& call, const Post& post, Answer& answer)
{
    Kind visit(call, post, During::Play);
    Require(Contains(visit.battles.clearBattleIds, post.battleId), "一度クリアするとスキップできます");
    Enter(call, visit, Count(post.consumeItem.quantity));
    Win(call, visit, SkipEventBattle(call, visit.stage, post.deckNo, post.consumeItem), eventKrs::Today(post.eventId),
        answer);
    answer.event_ranking_myself = OwnStanding(call, post.eventId);
}

template<class Kind, class StartRequest, class EndRequest, class SkipRequest>
Subject::Parts StagesOf()
{
    return {.endpoints = {
                Handles<StartRequest>(Start<Kind, decltype(StartRequest::requestBody)>),
                Handles<EndRequest>(End<Kind, typename EndRequest::Response>),
                Handles<SkipRequest>(Skip<Kind, decltype(SkipRequest::requestBody), typename SkipRequest::Response>),
            }};
}

void Retire(Call& call, const EventMemberPostData& post)
{
    EnterEvent(call, post.eventId, EventKind::Krs);
    auto* member = FindRow(call.EventState<Courtship>(post.eventId).event_krs_user_member,
                           &EventKrsUserMemberModel::memberId, post.memberId);
    Require(member, "選んだものが見つかりません");
    member->specialdateExpireAt.clear();
    RetireBattle(call);
}

/// dates EVENT MEMBER GAUGE DATES SPECIAL-GAUGE: so they stand, and all his stages are cleared
void PrepareDates(Call& call, Words& words)
{
    const int eventId = Known<EventsMasterAccessor>(words.Number()).id;
    const int memberId = words.Number();
    Courtship& courtship = call.EventState<Courtship>(eventId);
    auto& member = RowOf(courtship.event_krs_user_member, &EventKrsUserMemberModel::memberId, memberId);
    member.dateGauge = words.Number();
    member.dateRemainCount = words.Number();
    member.specialdateGauge = words.Number();

    const auto clear = [&](std::vector<EventKrsUserBattleModel>& battles, const auto& stages)
    {
        for (const BaseDto& stage : stages)
            AddOnce(RowOf(battles, &EventKrsUserBattleModel::memberId, memberId).clearBattleIds, stage.id);
    };
    clear(courtship.event_krs_user_battle_quest, Master<EventKrsQuestMasterAccessor>().All(eventId, memberId));
    clear(courtship.event_krs_user_battle_date, Master<EventKrsDateMasterAccessor>().All(eventId, memberId));
    clear(courtship.event_krs_user_battle_specialdate,
          Master<EventKrsSpecialdateMasterAccessor>().All(eventId, memberId));
}

const Subject quests(
    StagesOf<Quest, EventKrsBattleQuestStartRequest, EventKrsBattleQuestEndRequest, EventKrsBattleQuestSkipRequest>());
const Subject dates(
    StagesOf<Dating, EventKrsBattleDateStartRequest, EventKrsBattleDateEndRequest, EventKrsBattleDateSkipRequest>());
const Subject specialDates(StagesOf<SpecialDate, EventKrsBattleSpecialdateStartRequest,
                                    EventKrsBattleSpecialdateEndRequest, EventKrsBattleSpecialdateSkipRequest>());
const Subject subject({
    .endpoints = {Handles<EventKrsBattleSpecialdateRetireRequest>(Retire)},
    .lines = {{"dates", PrepareDates}},
});
} // namespace
} // namespace server::eventKrsBattle

// The boyfriend ranking event, but for its stages: the choices, the duo chance, photos, the result, the promotion.

#include "world/server/subjects/EventKrs.h"

#include "api/endpoints/EventKrsDuoChanceRequests.h"
#include "api/endpoints/EventKrsRequests.h"
#include "core/util/StringUtil.h"
#include "masterdata/tables/EventItem.h"
#include "masterdata/tables/EventKrsCommunicationChoiceeffect.h"
#include "masterdata/tables/EventKrsCommunicationClearrank.h"
#include "masterdata/tables/EventKrsConstant.h"
#include "masterdata/tables/EventKrsMember.h"
#include "masterdata/tables/EventKrsPromotionAnswer.h"
#include "masterdata/tables/EventKrsRelationship.h"
#include "masterdata/tables/EventKrsRewardEmotion.h"
#include "masterdata/tables/EventKrsRewardEpilogue.h"
#include "masterdata/tables/EventKrsRewardRankingTotal.h"
#include "masterdata/tables/EventKrsRewardRelationship.h"
#include "masterdata/tables/EventKrsSchedule.h"
#include "masterdata/tables/EventKrsStory.h"
#include "masterdata/tables/Events.h"
#include "world/server/Handler.h"
#include "world/server/shared/EventRanking.h"
#include "world/server/shared/Events.h"
#include "world/server/subjects/Profile.h"

namespace server::eventKrs
{
namespace
{
using Names = EventKrsConstantMasterAccessor;

constexpr int duoChanceBegun = 1;
constexpr int promotionAnswered = 1;
constexpr int mostLotteryPercent = 50; // each ticket is one

struct Prizes : Record
{
    static constexpr const char* Name = "krs prizes";

    EventKrsUserPromotionStatusModel event_krs_user_promotion_status;
    EventMiscWinnerModel event_misc_winner;
    bool isDrawn = false;
    FIELDS(Record, event_krs_user_promotion_status, event_misc_winner, isDrawn)
};

EventKrsUserStatusModel& StatusOf(Call& call, int eventId)
{
    return call.EventState<EventKrsStatus>(eventId).event_krs_user_status;
}

void RequireMember(int eventId, int memberId)
{
    Require(FirstWith(Master<EventKrsMemberMasterAccessor>().All(eventId), &DTOEventKrsMember::memberId, memberId),
            "このメンバーは選べません");
}

/// Releases the story of that type that the event has for this member; 0 when it has none.
int ReleaseStoryWith(Call& call, int eventId, int memberId, std::string_view type)
{
    for (const DTOEventKrsStory& story : Master<EventKrsStoryMasterAccessor>().All(eventId))
        if (story.storyType == type && story.categoryId == memberId)
        {
            ReleaseEventStory(call, eventId, story.id);
            return story.id;
        }
    return 0;
}

// ---- The result ----

/// Once, when the results are out: the lottery among those who chose for good, and the emblem that goes with a title.
void Settle(Call& call, const DTOEvents& event)
{
    const EventKrsUserStatusModel& status = StatusOf(call, event.id);
    Prizes& prizes = call.EventState<Prizes>(event.id);
    if (!status.isDestinyChoice || !IsDueOnce(call, event.resultStartAt, prizes.isDrawn))
        return;

    const int memberId = status.favoriteMemberId;
    const EventRankingMyselfModel standing = OwnStanding(call, event.id);
    auto& bands = Master<EventKrsRewardRankingTotalMasterAccessor>();
    const DTOEventKrsRewardRankingTotal* band = bands.GetByRank(event.id, memberId, standing.totalMemberRanking);
    const int ticketId = Master<EventItemMasterAccessor>().FindFirstByType(event.id, "BoyfriendLotteryTicket").id;
    const int tickets = Held(call, Good(RewardType::EVENTITEM, ticketId, 1, event.id));
    const bool hasWon = (band && band->realReward == 1) || call.chance.Percent(std::min(tickets, mostLotteryPercent));
    if (hasWon)
        prizes.event_misc_winner = {.memberId = memberId,
                                    .ranking = standing.totalMemberRanking,
                                    .point =
                                        static_cast<int>(std::min<std::int64_t>(standing.totalMemberPoint, INT_MAX)),
                                    .winningStatus = 1,
                                    .token = call.NewId()};

    if (hasWon && (!band || band->boyfriendMemberId == 0))
        band = FirstWith(bands.All(event.id, memberId), &DTOEventKrsRewardRankingTotal::isBorder, 1);
    if (band && band->boyfriendMemberId != 0)
        AddOnce(call.State<Profile>().user_boyfriend.boyfriendMembers,
                fmt::format("{}-{}", band->boyfriendMemberId, memberId));
}

/// An emblem is also his who does not come to the event again.
void SettleAll(Call& call)
{
    for (const DTOEvents& event : Master<EventsMasterAccessor>().All())
    {
        if (EventUtil::GetKind(event.id) != EventKind::Krs)
            continue;
        Settle(call, event);
        // Once all members shared one epilogue. Who has read that keeps one to read again.
        if (const EventKrsUserStatusModel& status = StatusOf(call, event.id); status.isConfirmResult)
            ReleaseStoryWith(call, event.id, status.favoriteMemberId, "epilogue");
    }
}

void ConfirmResult(Call& call, const EventPostData& post, EventKrsResultConfirmRequestResponseData& answer)
{
    const DTOEvents& event = EnterEvent(call, post.eventId, EventKind::Krs);
    EventKrsUserStatusModel& status = StatusOf(call, event.id);
    Require(status.isDestinyChoice && call.now >= Date(event.resultStartAt), "結果はまだ確認できません");
    Settle(call, event);
    status.isConfirmResult = true;
    answer.epilougeStoryId = ReleaseStoryWith(call, event.id, status.favoriteMemberId, "epilogue");
}

// ---- Arriving and choosing ----

void Check(Call& call, const EventKrsUserCheckPostData& post, EventKrsUserCheckResponseData& answer)
{
    const DTOEvents& event = EnterEvent(call, post.eventId, EventKind::Krs);
    EventKrsUserStatusModel& status = StatusOf(call, event.id);
    call.EventState<Courtship>(event.id);
    GiveLoginBonus(call, event, status.loginBonusIds);
    Settle(call, event);

    // The final rewards would tell the result before the proposal does.
    if (!status.isDestinyChoice || call.now < Date(event.resultStartAt) || status.isConfirmResult)
        GiveRankingRewards(call, event.id);
    // The game may have been closed during the epilogue, and then does not know that the result was confirmed.
    constexpr int ended = std::to_underlying(EventUserStatus::STATUS_ID_END);
    if (status.isConfirmResult && std::exchange(status.statusId, ended) != ended)
        if (const auto* thanks = FirstWith(Master<EventKrsRewardEpilogueMasterAccessor>().All(event.id),
                                           &DTOEventKrsRewardEpilogue::memberId, status.favoriteMemberId))
            Grant(call, thanks->rewards, Reason::EventJoin);
    answer.event_ranking_myself = OwnStanding(call, event.id);
}

void Info(Call& call, const EventPostData& post, EventKrsUserInfoResponseData& answer)
{
    const int eventId = EnterEvent(call, post.eventId, EventKind::Krs).id;
    const Courtship& courtship = call.EventState<Courtship>(eventId);
    for (const EventKrsUserEmotionModel& emotion : courtship.emotions)
        answer.event_krs_user_emotion.push_back(MakeRow(emotion));
    for (const EventKrsUserRelationshipModel& relationship : courtship.relationships)
        answer.event_krs_user_relationship.push_back(MakeRow(relationship));
    answer.event_ranking_myself = OwnStanding(call, eventId);
    if (const int memberId = StatusOf(call, eventId).favoriteMemberId; memberId != 0)
        answer.event_krs_border_ranking = BorderOf(call, eventId, memberId);
    if (const EventMiscWinnerModel& winner = call.EventState<Prizes>(eventId).event_misc_winner;
        winner.winningStatus != 0)
        answer.deliveryUrl = "https://example.com/delivery?token=" + winner.token;
}

/// Whether the prologue is new to the player.
bool Court(Call& call, const DTOEvents& event, int memberId)
{
    RequireMember(event.id, memberId);
    EventKrsUserStatusModel& status = StatusOf(call, event.id);
    status.favoriteMemberId = memberId;
    status.statusId = std::to_underlying(EventUserStatus::STATUS_ID_START);
    RowOf(call.EventState<Courtship>(event.id).event_krs_user_member, &EventKrsUserMemberModel::memberId, memberId);
    return ReleaseEventStory(call, event.id, event.prologueStoryId);
}

void Choose(Call& call, const EventMemberPostData& post, EventKrsMemberChoiceResponseData& answer)
{
    const DTOEvents& event = EnterEvent(call, post.eventId, EventKind::Krs, During::Play);
    Require(EventUtil::IsFirstHalfPeriod(event.id), "メンバーを変えられる期間は終わりました", Code::EventOver);
    if (Court(call, event, post.memberId))
        answer.prologueStoryId = event.prologueStoryId;
    answer.event_ranking_myself = OwnStanding(call, event.id);
}

void ChooseDestiny(Call& call, const EventMemberPostData& post, EventKrsMemberDestinyChoiceResponseData& answer)
{
    const DTOEvents& event = EnterEvent(call, post.eventId, EventKind::Krs, During::Play);
    Require(EventUtil::IsSecondHalfPeriod(event.id) && !std::exchange(StatusOf(call, event.id).isDestinyChoice, true),
            "いまは運命の選択ができません", Code::EventOver);
    const bool isLatecomer = Court(call, event, post.memberId); // no first half is there to look back on
    GiveRankingRewards(call, event.id);
    const int storyId = ReleaseStoryWith(call, event.id, post.memberId, "episode");
    answer.secondHalfPrologueStoryId = isLatecomer ? 0 : storyId;
    answer.event_ranking_myself = OwnStanding(call, event.id);
}

// ---- The duo chance ----

EventKrsUserDuoChanceModel& DuoChanceOf(Call& call, const auto& post)
{
    return RowOf(call.EventState<Courtship>(post.eventId).event_krs_user_duo_chance,
                 &EventKrsUserDuoChanceModel::memberId, post.memberId, &EventKrsUserDuoChanceModel::scheduleId,
                 post.scheduleId);
}

void StartDuoChance(Call& call, const EventKrsDuoChanceStartPostData& post)
{
    EnterEvent(call, post.eventId, EventKind::Krs, During::Play);
    Require(post.scheduleId == Today(post.eventId) &&
                RelationshipOf(call, post.eventId, post.memberId, post.scheduleId).relationshipId >=
                    ConstantOf(post.eventId, Names::RELEASE_DUO_CHANCE_RELATION_ID),
            "いまはふたりきりになれません");
    int& status = DuoChanceOf(call, post).status;
    status = std::max(status, duoChanceBegun);
}

void ProgressDuoChance(Call& call, const EventKrsDuoChanceProgressPostData& post,
                       EventKrsDuoChanceProgressResponseData& answer)
{
    const int eventId = EnterEvent(call, post.eventId, EventKind::Krs).id;
    EventKrsUserDuoChanceModel& chance = DuoChanceOf(call, post);
    Require(chance.status == duoChanceBegun, "この会話は続けられません");
    chance.choiceEffectIds.push_back(
        Known<EventKrsCommunicationChoiceeffectMasterAccessor>(eventId, post.choiceEffectId).id);
    if (std::ssize(chance.choiceEffectIds) < ConstantOf(eventId, Names::DUO_CHANCE_TURN_NUMBER))
        return;

    chance.status = ConstantOf(eventId, Names::DUO_CHANGE_STATUS_END);
    int point = 0;
    for (const int id : chance.choiceEffectIds)
        point += Master<EventKrsCommunicationChoiceeffectMasterAccessor>().Find(eventId, id)->value;
    const auto* rank = Master<EventKrsCommunicationClearrankMasterAccessor>().GetByPoint(eventId, point);
    if (!rank)
        return;
    chance.clearRank = rank->id;
    Grant(call, rank->rewards, Reason::Event);

    const int level = RelationshipOf(call, eventId, post.memberId, post.scheduleId).relationshipId;
    const auto* next = FirstWith(Master<EventKrsRelationshipMasterAccessor>().All(eventId),
                                 &DTOEventKrsRelationship::beforeRelationshipId, level);
    if (rank->isUprelationship != 1 || !next)
        return;
    RaiseRelationship(call, eventId, post.memberId, post.scheduleId, next->id);
    answer.event_krs_user_relationship = {MakeRow(RelationshipOf(call, eventId, post.memberId, post.scheduleId))};
}

void TellHistory(Call& call, const EventMemberPostData& post)
{
    RequireMember(EnterEvent(call, post.eventId, EventKind::Krs).id, post.memberId);
    call.EventState<Courtship>(post.eventId);
}

// ---- Photos and the promotion ----

void DrawPhotos(Call& call, const EventKrsCollectionphotoDrawPostData& post,
                EventKrsCollectionphotoDrawResponseData& answer)
{
    const int eventId = EnterEvent(call, post.eventId, EventKind::Krs).id;
    const DTOEventItem& ticket = Known<EventItemMasterAccessor>(eventId, post.consumeItem.itemId);
    Require(ticket.type == "CollectionPhotoTicket", "このアイテムでは写真を引けません");
    Take(call, Good(RewardType::EVENTITEM, ticket.id, Count(post.consumeItem.quantity), eventId));
    for (int i = 0; i < post.consumeItem.quantity; ++i)
    {
        answer.reward_collection_id.push_back(DrawPhoto(call, eventId));
        Require(answer.reward_collection_id.back() != 0, "残りの写真が足りません", Code::LimitReached);
    }
}

void TellPromotion(Call& call, const EventPostData& post)
{
    call.EventState<Prizes>(EnterEvent(call, post.eventId, EventKind::Krs).id);
}

void AnswerPromotion(Call& call, const EventKrsPromotionAnswerPostData& post)
{
    const int eventId = EnterEvent(call, post.eventId, EventKind::Krs).id;
    int& status = call.EventState<Prizes>(eventId).event_krs_user_promotion_status.status;
    const auto* right = FirstWith(Master<EventKrsPromotionAnswerMasterAccessor>().All(eventId),
                                  &DTOEventKrsPromotionAnswer::answer, StringUtil::Trim(post.answer));
    if (right && std::exchange(status, promotionAnswered) != promotionAnswered)
        Grant(call, right->rewards, Reason::Event);
}

/// courts EVENT MEMBER [HEART HEART HEART]: he is chosen, and today's hearts have grown by so much
void PrepareCourtship(Call& call, Words& words)
{
    const DTOEvents& event = Known<EventsMasterAccessor>(words.Number());
    const int memberId = words.Number();
    Court(call, event, memberId);
    for (int emotionId = 1; words.More(); ++emotionId)
        AddEmotion(call, event.id, memberId, Today(event.id), emotionId, words.Number());
}

const Subject subject({
    .endpoints =
        {Handles<EventKrsUserCheckRequest>(Check), Handles<EventKrsUserInfoRequest>(Info),
         Handles<EventKrsMemberChoiceRequest>(Choose), Handles<EventKrsMemberDestinyChoiceRequest>(ChooseDestiny),
         Handles<EventKrsResultConfirmRequest>(ConfirmResult), Handles<EventKrsDuoChanceStartRequest>(StartDuoChance),
         Handles<EventKrsDuoChanceProgressRequest>(ProgressDuoChance),
         Handles<EventKrsDuoChanceHistoryRequest>(TellHistory), Handles<EventKrsCollectionphotoDrawRequest>(DrawPhotos),
         Handles<EventKrsPromotionInfoRequest>(TellPromotion),
         Handles<EventKrsPromotionAnswerRequest>(AnswerPromotion)},
    .onLogin = SettleAll,
    .lines = {{"courts", PrepareCourtship}},
});
} // namespace

int ConstantOf(int eventId, std::string_view name)
{
    return Master<EventKrsConstantMasterAccessor>().GetIntValue(eventId, name);
}

int Today(int eventId)
{
    return Master<EventKrsScheduleMasterAccessor>().GetCurrentScheule(eventId).id;
}

EventKrsUserRelationshipModel& RelationshipOf(Call& call, int eventId, int memberId, int day)
{
    auto& relationship =
        RowOf(call.EventState<Courtship>(eventId).relationships, &EventKrsUserRelationshipModel::memberId, memberId,
              &EventKrsUserRelationshipModel::scheduleId, day);
    relationship.relationshipId = std::max(relationship.relationshipId, 1);
    return relationship;
}

void RaiseRelationship(Call& call, int eventId, int memberId, int day, int relationshipId)
{
    int& level = RelationshipOf(call, eventId, memberId, day).relationshipId;
    for (const auto& reward : Master<EventKrsRewardRelationshipMasterAccessor>().All(eventId, memberId))
        if (reward.scheduleId == day && level < reward.relationshipId && reward.relationshipId <= relationshipId)
            Grant(call, reward.rewards, Reason::EventKrsRelationship);
    level = std::max(level, relationshipId);
}

const EventKrsUserEmotionModel& AddEmotion(Call& call, int eventId, int memberId, int day, int emotionId, int points)
{
    auto& emotions = call.EventState<Courtship>(eventId).emotions;
    const auto isOfTheDay = [&](const auto& one) { return one.memberId == memberId && one.scheduleId == day; };
    const auto found =
        std::ranges::find_if(emotions, [&](const auto& one) { return isOfTheDay(one) && one.emotionId == emotionId; });
    EventKrsUserEmotionModel& emotion = found != emotions.end()
                                            ? *found
                                            : emotions.emplace_back(EventKrsUserEmotionModel{
                                                  .memberId = memberId, .scheduleId = day, .emotionId = emotionId});

    const int max = Master<EventKrsRewardEmotionMasterAccessor>().GetHeartMax(eventId, memberId, day);
    const int before = std::exchange(emotion.emotionPoint, std::min(emotion.emotionPoint + points, max));
    for (const auto& reward : Master<EventKrsRewardEmotionMasterAccessor>().All(eventId, emotionId, memberId))
        if (reward.scheduleId == day && before < reward.emotionPoint && reward.emotionPoint <= emotion.emotionPoint)
            Grant(call, reward.rewards, Reason::EventKrsEmotion);

    const auto fullHearts =
        std::ranges::count_if(emotions, [&](const auto& one) { return isOfTheDay(one) && one.emotionPoint >= max; });
    for (const DTOEventKrsRelationship& relationship : Master<EventKrsRelationshipMasterAccessor>().All(eventId))
        if (relationship.emotionClearCount <= fullHearts)
            RaiseRelationship(call, eventId, memberId, day, relationship.id);
    return emotion;
}
} // namespace server::eventKrs

// The missions of the lane story event: rewards for the points of a limited term, which the player fetches.
#include "world/server/subjects/EventChallenge.h"

#include "api/endpoints/EventMesRequests.h"
#include "masterdata/DateUtil.h"
#include "masterdata/tables/EventMesRewardLimitedPoint.h"
#include "masterdata/tables/EventMesRewardLimitedTerm.h"
#include "world/server/Handler.h"
#include "world/server/shared/Events.h"

namespace server::eventChallenge
{

namespace
{

EventMesUserChallengeModel& TermOf(Call& call, int eventId, int termId)
{
    return RowOf(call.EventState<EventChallenges>(eventId).event_mes_user_challenge,
                 &EventMesUserChallengeModel::termId, termId);
}

/// A battle that ends in the event's grace period counts as one that ended in time.
void CountPoints(Call& call, const Deed& deed)
{
    if (deed.what != Did::EarnEventPoints || EventUtil::GetKind(deed.eventId) != EventKind::Mes)
        return;
    const DateTime time = std::min(call.now, Date(Known<EventsMasterAccessor>(deed.eventId).endAt));
    for (const auto& term : Master<EventMesRewardLimitedTermMasterAccessor>().All(deed.eventId))
        if (DateUtil::IsBetween(term.startAt, term.endAt, time))
        {
            int& point = TermOf(call, deed.eventId, term.id).point;
            point += std::min(deed.count, std::numeric_limits<int>::max() - point);
        }
}

/// Also after the term, as long as the event's pages are open.
void Receive(Call& call, const EventMesChallengeReceivePost& post)
{
    EnterEvent(call, post.eventId, EventKind::Mes);
    Require(!post.challengeIds.empty(), "受け取れる報酬がありません");
    for (const int id : post.challengeIds)
    {
        const auto& row = Known<EventMesRewardLimitedPointMasterAccessor>(post.eventId, id);
        EventMesUserChallengeModel& term = TermOf(call, post.eventId, row.termId);
        Require(row.termId == post.termId && term.point >= row.eventPoint, "まだ達成していません");
        Require(AddOnce(term.receivedIds, id), "すでに受け取っています");
        Grant(call, row.rewards, Reason::EventChallenge);
    }
}

const Subject subject({.endpoints = {Handles<EventMesChallengeReceiveRequest>(Receive)}, .onDeed = CountPoints});

} // namespace

} // namespace server::eventChallenge

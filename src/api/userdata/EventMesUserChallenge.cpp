/*
 * Works out which point rewards of an event's terms are left or can be received. The player's
 * points and received ids are stored by event and term, while the rewards and their thresholds
 * come from master data and are matched by term id. A term without a stored row counts as 0 points
 * and nothing received. New rows are merged first and then announced to the badge's listeners.
 */
#include "api/userdata/EventMesUserChallenge.h"

#include "masterdata/Master.h"
#include "masterdata/tables/EventMesRewardLimitedPoint.h"
#include "masterdata/tables/EventMesRewardLimitedTerm.h"

void EventMesUserChallenge::Update(const Rows<EventMesUserChallengeModel>& list)
{
    // An empty list changes nothing, so the listeners are not called either.
    if (list.empty())
        return;
    MergedLocalData::Update(list);
    // Published after the merge, so that a listener who asks this store gets the new points. The
    // list holds just the rows of this update.
    ServerObverver::EventChallengeBadge::UpdateSubject.Publish(list);
}

int EventMesUserChallenge::GetTermPoint(int eventId, int termId) const
{
    const auto challenge = map.Find({eventId, termId});
    return challenge ? challenge->point : 0;
}

std::vector<int> EventMesUserChallenge::GetTermReceivedIds(int eventId, int termId) const
{
    const auto challenge = map.Find({eventId, termId});
    return challenge ? challenge->receivedIds : std::vector<int>();
}

bool EventMesUserChallenge::ExistTermNotCleardRewards(int eventId, int termId) const
{
    const std::vector<int> received = GetTermReceivedIds(eventId, termId);
    // With rewards 1, 2 and 3 in the term, received ids 1 and 2 give true because 3 is left; all
    // three give false. The points play no part.
    return received.empty() ||
           std::ranges::any_of(Master<EventMesRewardLimitedPointMasterAccessor>().All(eventId),
                               [&](const DTOEventMesRewardLimitedPoint& reward)
                               { return reward.termId == termId && std::ranges::count(received, reward.id) == 0; });
}

bool EventMesUserChallenge::IsRecievable(int eventId, const DTOEventMesRewardLimitedPoint& reward) const
{
    // The threshold itself is enough: 500 points reach a reward at 500, but not one at 501.
    return reward.eventPoint <= GetTermPoint(eventId, reward.termId) &&
           std::ranges::count(GetTermReceivedIds(eventId, reward.termId), reward.id) == 0;
}

bool EventMesUserChallenge::ExistTermRecievableRewards(int eventId, int termId) const
{
    return std::ranges::any_of(Master<EventMesRewardLimitedPointMasterAccessor>().All(eventId),
                               [&](const DTOEventMesRewardLimitedPoint& reward)
                               { return reward.termId == termId && IsRecievable(eventId, reward); });
}

int EventMesUserChallenge::GetRecievableRewardsNum(int eventId) const
{
    const auto& terms = Master<EventMesRewardLimitedTermMasterAccessor>().Find(eventId);
    return static_cast<int>(
        std::ranges::count_if(Master<EventMesRewardLimitedPointMasterAccessor>().All(eventId),
                              [&](const DTOEventMesRewardLimitedPoint& reward)
                              { return terms.Find(reward.termId) && IsRecievable(eventId, reward); }));
}

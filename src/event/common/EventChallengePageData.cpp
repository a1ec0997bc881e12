/*
 * Builds the pages of an event's limited terms from the master tables and tells which thresholds
 * are reached and received. A lane story event has its own tables, points for each term and ids of
 * received rewards; any other kind goes the second way. Points and statuses are read from the
 * store at each call, so pages that were built once still follow its changes.
 */
#include "event/common/EventChallengePageData.h"

#include "api/userdata/EventMesUserChallenge.h"
#include "api/userdata/EventSmrUserPoint.h"
#include "api/userdata/Store.h"
#include "core/util/GameClock.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventMesRewardLimitedPoint.h"
#include "masterdata/tables/EventMesRewardLimitedTerm.h"
#include "masterdata/tables/EventSmrRewardLimitedPoint.h"
#include "masterdata/tables/EventSmrRewardLimitedTerm.h"
#include "rules/EventUtil.h"

namespace
{

bool IsLaneStory(int eventId)
{
    return EventUtil::GetKind(eventId) == EventUtil::Kind::Mes;
}

template<class Terms, class Points>
std::vector<EventChallengePageData> PagesOf(int eventId)
{
    std::vector<EventChallengePageData> pages;
    for (const auto& term : Master<Terms>().All(eventId))
    {
        // The size before the push is the page's index: 0 for the first term, 1 for the second. It
        // therefore serves as an index into this vector too.
        pages.push_back({eventId, static_cast<int>(pages.size()), term.id, term.termName, term.description, term.banner,
                         term.startAt, term.endAt});
        for (const auto& row : Master<Points>().All(eventId))
            if (row.termId == term.id)
                pages.back().points.push_back({row.id, row.eventPoint, row.rewards});
    }
    return pages;
}

} // namespace

std::vector<EventChallengePageData> EventChallengePageData::AllOf(int eventId)
{
    if (IsLaneStory(eventId))
        return PagesOf<EventMesRewardLimitedTermMasterAccessor, EventMesRewardLimitedPointMasterAccessor>(eventId);
    return PagesOf<EventSmrRewardLimitedTermMasterAccessor, EventSmrRewardLimitedPointMasterAccessor>(eventId);
}

int EventChallengePageData::InitialIndex(const std::vector<EventChallengePageData>& pages)
{
    // Also the answer for an empty list, so a caller must check that before indexing. The loop
    // runs on after a hit: if pages 1 and 2 both run, it gives 2.
    int index = 0;
    for (const EventChallengePageData& data : pages)
        if (DateUtil::IsBetween(data.startAt, data.endAt, GameClock::Now()))
            index = data.page;
    return index;
}

int EventChallengePageData::TermPoint() const
{
    if (IsLaneStory(eventId))
        return Store<EventMesUserChallenge>().GetTermPoint(eventId, termId);
    const EventSmrUserPointModel& earned = Store<EventSmrUserPoint>().GetData(); // knows two terms only
    return page == 0 ? earned.firstTermPoint : earned.secondTermPoint;
}

EventChallengePageData::ChallengeStatus EventChallengePageData::GetChallengeStatus(const Threshold& threshold) const
{
    // Meeting the threshold exactly is enough: 500 points reach 500.
    const bool isReached = TermPoint() >= threshold.eventPoint;
    // Outside a lane story event received equals reached, so ACHIEVED_NOT_RECEIVED can't occur
    // there and ReceivableIds stays empty.
    const bool isReceived =
        IsLaneStory(eventId)
            ? std::ranges::count(Store<EventMesUserChallenge>().GetTermReceivedIds(eventId, termId), threshold.id) > 0
            : isReached;
    return isReceived  ? ChallengeStatus::ACHIEVED_AND_RECEIVED
           : isReached ? ChallengeStatus::ACHIEVED_NOT_RECEIVED
                       : ChallengeStatus::NOT_ACHIEVED;
}

std::vector<int> EventChallengePageData::ReceivableIds() const
{
    std::vector<int> ids;
    for (const Threshold& threshold : points)
        if (GetChallengeStatus(threshold) == ChallengeStatus::ACHIEVED_NOT_RECEIVED)
            ids.push_back(threshold.id);
    return ids;
}

// The stretches of the events' rankings that the ranking page shows.
#include "api/endpoints/EventRankingRequests.h"
#include "masterdata/tables/EventKrsRewardRankingFirsthalf.h"
#include "masterdata/tables/EventKrsRewardRankingTotal.h"
#include "masterdata/tables/EventMesRewardRanking.h"
#include "masterdata/tables/EventSmrRewardRanking.h"
#include "world/server/Handler.h"
#include "world/server/shared/EventRanking.h"
#include "world/server/shared/Events.h"

namespace server::eventRankingLines
{

namespace
{

constexpr int linesAnAnswer = 100;
constexpr int totalType = 1, firstHalfType = 2; // the boyfriend ranking event's `rankingType`

/// The lines that have the place in their middle, as far as the ranking's ends allow. Without one it is the player's
/// own, or the top while he has none.
void Around(Call& call, int eventId, const Ranking& ranking, std::optional<int> place, EventRankingResponse& answer)
{
    const int middle = place.value_or(ranking.OwnPlace());
    const int first = std::min(middle - linesAnAnswer / 2, ranking.Size() - linesAnAnswer + 1);
    answer.event_ranking_user = ranking.Lines(first, linesAnAnswer);
    answer.event_ranking_myself = OwnStanding(call, eventId);
    answer.event_ranking_myself.ranking = ranking.OwnPlace();
    answer.event_ranking_myself.point = static_cast<int>(ranking.PointsAt(ranking.OwnPlace()));
}

/// The band that begins the ranking is shown from its top, any other at its lower border.
template<class Band>
int PlaceOf(const Band& band)
{
    return band.rankFrom <= 1 ? 1 : band.rankTo;
}

template<EventKind kind, class Post>
void Myself(Call& call, const Post& post, EventRankingResponse& answer)
{
    EnterEvent(call, post.eventId, kind);
    Around(call, post.eventId, TotalRanking(call, post.eventId), {}, answer);
}

template<EventKind kind, class Bands, class Post>
void Range(Call& call, const Post& post, EventRankingResponse& answer)
{
    EnterEvent(call, post.eventId, kind);
    const int place = PlaceOf(Known<Bands>(post.eventId, post.rankingId));
    Around(call, post.eventId, TotalRanking(call, post.eventId), place, answer);
}

Ranking KrsRanking(Call& call, int eventId, int rankingType, int memberId)
{
    Require(rankingType == totalType || rankingType == firstHalfType, "このランキングはありません");
    return rankingType == totalType ? TotalRanking(call, eventId, memberId) : FirstHalfRanking(call, eventId);
}

void KrsMyself(Call& call, const EventRankingMyselfPostData& post, EventRankingResponse& answer)
{
    EnterEvent(call, post.eventId, EventKind::Krs);
    const int memberId = call.EventState<EventKrsStatus>(post.eventId).event_krs_user_status.favoriteMemberId;
    Around(call, post.eventId, KrsRanking(call, post.eventId, post.rankingType, memberId), {}, answer);
}

void KrsRange(Call& call, const EventRankingRangePostData& post, EventRankingResponse& answer)
{
    EnterEvent(call, post.eventId, EventKind::Krs);
    int place = 1; // the first half's top is no row of its table
    if (post.rankingType != firstHalfType)
        place = PlaceOf(Known<EventKrsRewardRankingTotalMasterAccessor>(post.eventId, post.memberId, post.rankingId));
    else if (post.rankingId != 0)
        place = Known<EventKrsRewardRankingFirsthalfMasterAccessor>(post.eventId, post.memberId, post.rankingId).rankTo;
    Around(call, post.eventId, KrsRanking(call, post.eventId, post.rankingType, post.memberId), place, answer);
}

const Subject
    subject({.endpoints = {
                 Handles<EventKrsRankingMySelfRequest>(KrsMyself),
                 Handles<EventKrsRankingRangeRequest>(KrsRange),
                 Handles<EventMesRankingMySelfRequest>(Myself<EventKind::Mes, EventRankingMyselfPostData>),
                 Handles<EventMesRankingRangeRequest>(
                     Range<EventKind::Mes, EventMesRewardRankingMasterAccessor, EventRankingRangePostData>),
                 Handles<EventSmrRankingMySelfRequest>(Myself<EventKind::Smr, EventPostData>),
                 Handles<EventSmrRankingRangeRequest>(
                     Range<EventKind::Smr, EventSmrRewardRankingMasterAccessor, EventSmrRankingRangePostData>),
             }});

} // namespace

} // namespace server::eventRankingLines

#include "world/server/shared/EventRanking.h"

#include "masterdata/tables/EventKrsRewardRankingFirsthalf.h"
#include "masterdata/tables/EventKrsRewardRankingTotal.h"
#include "masterdata/tables/EventMesRewardRanking.h"
#include "masterdata/tables/EventSmrRewardRanking.h"
#include "world/server/Handler.h"
#include "world/server/shared/Events.h"

namespace server
{

namespace
{

/// Of the best rival. Who spends all his stamina with some special cards ends near the tenth place.
constexpr std::int64_t topPointsADay = 20'000;

/// One special date is worth days of quests. So the first places are far ahead when members are courted, and an evening
/// that was well prepared reaches the tenth.
constexpr std::int64_t topPointsADayOfCourting = 42'000;
constexpr double steepnessOfCourting = 0.6;

struct RankingRewards : Record
{
    static constexpr const char* Name = "event ranking rewards";
    bool hasFirstHalf = false;
    bool hasFinal = false;
    FIELDS(Record, hasFirstHalf, hasFinal)
};

const DTOEvents& EventOf(int eventId)
{
    return Master<EventsMasterAccessor>().Require(eventId);
}

/// `field` tells the rankings of one event apart.
Ranking Among(Call& call, const DTOEvents& event, int field, const std::string& endAt, std::int64_t ownPoints)
{
    const DateTime begin = Date(event.startAt), end = Date(endAt);
    const std::int64_t days = std::chrono::ceil<std::chrono::days>(end - begin).count();
    Ranking::Contest contest{event.id * 1000 + field, begin, end, topPointsADay * days};
    if (EventUtil::GetKind(event.id) == EventKind::Krs)
    {
        contest.topPoints = topPointsADayOfCourting * days;
        contest.steepness = steepnessOfCourting;
    }
    return Ranking(call, contest, ownPoints);
}

int CourtedMember(Call& call, int eventId)
{
    return call.EventState<EventKrsStatus>(eventId).event_krs_user_status.favoriteMemberId;
}

int AsInt(std::int64_t points)
{
    return static_cast<int>(std::min<std::int64_t>(points, std::numeric_limits<int>::max()));
}

template<class Band>
void GrantBand(Call& call, const std::vector<Band>& bands, int place)
{
    const Band* band = FirstWhere(bands, [&](const Band& row) { return row.rankFrom <= place && place <= row.rankTo; });
    if (band && place > 0)
        Grant(call, band->rewards, Reason::Ranking);
}

void GiveFinalRewards(Call& call, int eventId, int memberId)
{
    const int place = TotalRanking(call, eventId, memberId).OwnPlace();
    if (const EventKind kind = EventUtil::GetKind(eventId); kind == EventKind::Krs)
        GrantBand(call, Master<EventKrsRewardRankingTotalMasterAccessor>().All(eventId, memberId), place);
    else if (kind == EventKind::Mes)
        GrantBand(call, Master<EventMesRewardRankingMasterAccessor>().All(eventId), place);
    else
        GrantBand(call, Master<EventSmrRewardRankingMasterAccessor>().All(eventId), place);
}

} // namespace

Ranking TotalRanking(Call& call, int eventId, int memberId)
{
    const DTOEvents& event = EventOf(eventId);
    const bool courtsNobody = EventUtil::GetKind(eventId) == EventKind::Krs && memberId == 0;
    return Among(call, event, memberId, event.endAt, courtsNobody ? 0 : PointsOf(call, eventId, memberId).all);
}

Ranking FirstHalfRanking(Call& call, int eventId)
{
    const DTOEvents& event = EventOf(eventId);
    return Among(call, event, 1, event.firstHalfBattleGraceAt, PointsOf(call, eventId).firstHalf);
}

EventRankingMyselfModel OwnStanding(Call& call, int eventId)
{
    if (EventUtil::GetKind(eventId) != EventKind::Krs)
        return {.ranking = TotalRanking(call, eventId).OwnPlace(), .point = AsInt(PointsOf(call, eventId).all)};

    const int memberId = CourtedMember(call, eventId);
    const int place = TotalRanking(call, eventId, memberId).OwnPlace();
    const std::int64_t points = memberId == 0 ? 0 : PointsOf(call, eventId, memberId).all;
    return {.ranking = place,
            .point = AsInt(points),
            .firstHalfTotalRanking = FirstHalfRanking(call, eventId).OwnPlace(),
            .firstHalfTotalPoint = PointsOf(call, eventId).firstHalf,
            .totalMemberRanking = place,
            .totalMemberPoint = points};
}

EventKrsBorderRankingModel BorderOf(Call& call, int eventId, int memberId)
{
    int place = 0;
    for (const auto& band : Master<EventKrsRewardRankingTotalMasterAccessor>().All(eventId, memberId))
        if (band.isBorder == 1 || band.realReward == 1)
            place = std::max(place, band.rankTo);
    return {.point = AsInt(TotalRanking(call, eventId, memberId).PointsAt(place)), .ranking = place};
}

void GiveRankingRewards(Call& call, int eventId)
{
    const DTOEvents& event = EventOf(eventId);
    const bool isKrs = EventUtil::GetKind(eventId) == EventKind::Krs;
    const int memberId = isKrs ? CourtedMember(call, eventId) : 0;
    if (isKrs && memberId == 0)
        return;

    RankingRewards& given = call.EventState<RankingRewards>(eventId);
    if (isKrs && IsDueOnce(call, event.secondHalfStartAt, given.hasFirstHalf))
        GrantBand(call, Master<EventKrsRewardRankingFirsthalfMasterAccessor>().All(eventId, memberId),
                  FirstHalfRanking(call, eventId).OwnPlace());
    const bool isRanked = !isKrs || call.EventState<EventKrsStatus>(eventId).event_krs_user_status.isDestinyChoice;
    if (isRanked && IsDueOnce(call, event.resultStartAt, given.hasFinal))
        GiveFinalRewards(call, eventId, memberId);
}

} // namespace server

/*
 * Turns the choice of a ranking and a band into menu entries and into an index in the list of
 * ranked players. Choices and Position read the same reward bands, so an id offered by the one is
 * found by the other as long as event, member and ranking type stay the same. Position expects the
 * list as Ranked returns it, because it takes the first player who meets a condition on the rank.
 */
#include "event/ranking/RankupQuery.h"

#include "event/common/EventDisplay.h"
#include "event/ranking/RewardTables.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/Message.h"

using EventUtil::Kind;
using RewardTables::Band;

namespace
{

constexpr int topBandId = 1;

bool IsOfFirstHalf(const RankupQuery& query)
{
    return EventUtil::GetKind(query.eventId) == Kind::Krs && query.rankupType != KrsRankupType::BoyFriendRankup;
}

std::vector<Band> BandsOf(const RankupQuery& query)
{
    return IsOfFirstHalf(query) ? RewardTables::FirstHalfBands(query.eventId, query.memberId)
                                : RewardTables::FinalBands(query.eventId, query.memberId);
}

// Index 0 is also the answer for an empty list, so it does not prove that there is a player to
// show.
template<class Condition>
int IndexOrTop(const Rows<EventRankingUserModel>& rows, Condition condition)
{
    const auto found = std::ranges::find_if(rows, condition);
    return found == rows.end() ? 0 : static_cast<int>(found - rows.begin());
}

} // namespace

std::vector<RankupQuery::Choice> RankupQuery::Choices() const
{
    std::vector<Choice> choices = {{OWN_RANKUP_INDEX, "自分の順位"}};
    const bool isOfFirstHalf = IsOfFirstHalf(*this);
    if (isOfFirstHalf)
        choices.push_back({FIRST_HALF_TOP_INDEX, Message(Msg::EVENT_RANKING_TOP)});
    for (const Band& row : BandsOf(*this))
    {
        // With a band of ranks 1 to 100, the final ranking labels it as the top. The first half
        // already has its own top entry, so there the same band is labelled with rank 101.
        const bool isTop = row.rankFrom <= (isOfFirstHalf ? 0 : 1);
        choices.push_back(
            {row.id, isTop ? Message(Msg::EVENT_RANKING_TOP) : EventDisplay::GetRankText(row.rankTo + 1)});
    }
    return choices;
}

Rows<EventRankingUserModel> RankupQuery::Ranked(Rows<EventRankingUserModel> users)
{
    std::erase_if(users, [](const auto& user) { return user->ranking <= 0; });
    // Players who share a rank keep the order in which they came.
    std::ranges::stable_sort(users, {}, [](const auto& user) { return user->ranking; });
    return users;
}

int RankupQuery::Position(const Rows<EventRankingUserModel>& ranked, const std::string& ownUserId) const
{
    if (band == OWN_RANKUP_INDEX)
        return IndexOrTop(ranked, [&](const auto& user) { return user->userId == ownUserId; });

    const std::vector<Band> bands = BandsOf(*this);
    // The first half's top has no row, so it finds nothing here and ends at index 0.
    const Band* row = FirstWith(bands, &Band::id, band);
    if (!row)
        return 0;
    // Testing for a greater rank allows for gaps: after a band that ends at 100, a list with ranks
    // 99 and 103 gives the player at 103.
    if (EventUtil::GetKind(eventId) != Kind::Krs)
        return band == topBandId ? 0
                                 : IndexOrTop(ranked, [&](const auto& user) { return user->ranking > row->rankTo; });

    // The first half has a top of its own, so there the table's first band is a border like the others.
    const bool isTop = row->rankFrom == 1 && !(IsOfFirstHalf(*this) && band == topBandId);
    return isTop ? 0 : IndexOrTop(ranked, [&](const auto& user) { return user->ranking == row->rankTo + 1; });
}

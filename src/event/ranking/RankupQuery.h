#pragma once

#include "api/userdata/EventRankingUser.h"

/// The boyfriend ranking event has two rankings.
enum class KrsRankupType
{
    BoyFriendRankup = 1, // by all points with one member
    Composite = 2,       // by the first half's points with all of them
};

/// Which stretch of which ranking is wanted.
struct RankupQuery
{
    static constexpr int OWN_RANKUP_INDEX = -1;
    /// Stands for the first half's top, which is no row of its table.
    static constexpr int FIRST_HALF_TOP_INDEX = 0;

    int eventId = 0;
    int memberId = 0; // both only in the boyfriend ranking event
    KrsRankupType rankupType = KrsRankupType::BoyFriendRankup;
    int band = OWN_RANKUP_INDEX; // else the id of a row of that ranking's rewards

    struct Choice
    {
        int band = 0;
        std::string label;
    };
    /// The own rank, then the bands in their table's order.
    std::vector<Choice> Choices() const;

    /// Of a server's answer, those that have a rank, by it.
    static Rows<EventRankingUserModel> Ranked(Rows<EventRankingUserModel> users);
    /// Which of those is to stand in the middle: the player's own, or the first below the band; else the first of all.
    int Position(const Rows<EventRankingUserModel>& ranked, const std::string& ownUserId) const;
};

#pragma once

#include <optional>
#include <string>

/// What is open on a member's love route. A route or battle that the member's tables lack throws.
struct LoveUtil
{
    /// The number of the chapter with which a route opens; none for route 0.
    static std::optional<int> GetEpisode(int memberId, int routeId);

    /// Whether every battle of the route's condition has been cleared.
    static bool CanReleaseStory(int memberId, int routeId);
    /// Names the last battle that is still to be cleared; empty when there is none.
    static std::string GetStoryConditionText(int memberId, int routeId);

    /// A normal battle opens with the route that names it, a hard one when its normal twin is cleared.
    static bool IsReleasedBattle(int memberId, int battleId);
    /// Empty unless the battle is a hard one.
    static std::string GetBattleConditionText(int memberId, int battleId);
};

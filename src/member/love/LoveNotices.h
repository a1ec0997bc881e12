#pragma once

#include "engine/base/Task.h"

/// What the love page has to tell when the player comes back from a story or a battle.
namespace LoveNotices
{

/// Forgets the rewards of the stories that were read. During the tutorial it shows them first: there the story page
/// does not.
Task<> ShowStoryRewards();

/// Offers the branch battle that was lost once more. Ends when the offer stands; `onGivenUp` is called when the
/// server has taken back the choice that led to it.
Task<> ShowRetryPopupIfNeeded(int memberId, std::function<void()> onGivenUp);
Task<> ShowFaultStoryPopup();

struct Battle
{
    int memberId = 0;
    int battleId = 0;
};
/// Announces the battles that stories have opened, up to one to which the player wants to go.
Task<std::optional<Battle>> ShowUnlockedBattles();

} // namespace LoveNotices

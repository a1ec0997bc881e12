#pragma once

#include "engine/base/Node.h"

struct BaseBattleStage;
class ItemNumArea;
namespace engine
{
class Image;
}

/// Small things that the pages of all events show in the same way.
namespace EventDisplay
{

/// "1,234位", or dashes for a player without a place.
std::string GetRankText(int ranking);
std::string GetPointText(std::int64_t point);

/// An icon for each of the stage's enemies, as far as there are icons; those left over are hidden.
void ShowEnemyAttributes(int eventId, const BaseBattleStage& stage, const std::vector<Ptr<Image>>& icons);
/// How many of the event's two kinds of skip tickets the player holds.
Task<> ShowSkipTickets(int eventId, ItemNumArea& plain, ItemNumArea& special);

} // namespace EventDisplay

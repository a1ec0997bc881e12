#pragma once

#include <functional>

namespace engine
{
class Component;
}

/// When a badge is due. None is for a card that the player does not own, or whose rows the tables lack.
namespace BadgeUtil
{
/// Got less than 24 hours ago, and not looked at yet.
bool IsNewCardThisDay(int cardId);

bool HasNewOwnSkill(int cardId);
bool IsNewOwnSkill(int cardId, int skillId);
void ResetNewOwnSkillFlag(int cardId);
/// Runs the action now, with all others that listen, and at each change of new skills while the component exists.
void SubscribeCardSkillOperation(Component& component, std::function<void()> action);

// Whether the card can be raised now, with what the player holds.
bool CanLevelUp(int cardId);
bool CanLevelLimitOpen(int cardId);
bool CanRankupEvolution(int cardId);
/// In any of these ways.
bool CanBeRaised(int cardId);

// The parts of the last one. They ask for the price of the next rank, or of the highest when the card has it.
bool CanRankUpEvolution(int cardId);
bool CanRankUpEvolutionUsingCard(int cardId);
bool CanRankUpEvolutionUsingItems(int cardId);
bool isEvoLevelMax(int cardId);

namespace Gacha
{
bool IsNewGacha(int gachaId);
/// Among those that the player can draw.
bool HasNewGacha();
} // namespace Gacha
} // namespace BadgeUtil

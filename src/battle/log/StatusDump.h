#pragma once

#include <string>

class CardData;
class QuestInGameModelManager;

// Texts of several lines, for the developers' log.

/// What a card brings into the battle.
std::string DumpCardData(const CardData& card);

/// How every unit stands: the cards in their order of attack, then the enemies.
std::string DumpMemberStatus(const QuestInGameModelManager& model);

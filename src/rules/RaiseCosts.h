#pragma once

#include <vector>

struct DTOItem;
struct UserCardModel;

/// An item, or copies of a card, that a step uses up.
struct RaiseMaterial
{
    int masterId = 0;
    int requNum = 0;
    int posseNum = 0;
    int imageId = 0; // of a card

    bool IsEnough() const { return posseNum >= requNum; }
    /// Spreads a price over items that stand in for each other: each pays what it can, the last is asked for the rest.
    static void Spread(std::vector<RaiseMaterial>& items, int price);
};

/// What it takes to raise a card of the player's: the badges and the popups go by the same. A row that the tables lack
/// throws a std::runtime_error.
namespace RaiseCosts
{
/// All items that give the card experience, held or not.
std::vector<const DTOItem*> Experience(const UserCardModel& card);

/// Of the next level limit, or of the last when all are open. The coins come last.
std::vector<RaiseMaterial> LevelLimit(const UserCardModel& card);

// Of the next rank, or of the highest when the card has it. Copies of the card pay for it, or items that stand in for
// each other.
RaiseMaterial RankInCopies(const UserCardModel& card);
std::vector<RaiseMaterial> RankInItems(const UserCardModel& card);
} // namespace RaiseCosts

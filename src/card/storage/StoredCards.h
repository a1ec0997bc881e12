#pragma once

#include "api/endpoints/CardRequests.h"
#include "card/list/CardRefine.h"
#include "core/util/YarboEnum.h"

/// The copies in the card storage, and what selling them brings.
namespace StoredCards
{
constexpr int MAX_SELECT_NUM = 20;

struct View
{
    CardRefine refine = {};
    bool excludeEvolve = false; // leaves out the copies that the player's card still needs for its ranks
    CardSortType sortType = CardSortType::RARITY;
};
struct Copy
{
    int index = 0; // from 1; it does not change with the refine choice or `excludeEvolve`
    int cardId = 0;
};
/// By card id within a rarity, the rarest first, or within a number of copies, the most first.
std::vector<Copy> List(const View& view);

/// One entry for each card, in the order of its first copy.
std::vector<UserCardSellData> ToSell(const std::vector<int>& cardIds);

struct Medals
{
    int before = 0;
    int gain = 0;
};
/// For R, SR and SSR. Where rarities share a medal, one goes on from what the one before leaves.
using Sale = std::array<Medals, 3>;
Sale MedalsFor(const std::vector<int>& cardIds);
} // namespace StoredCards

/*
 * Turns the storage records, which hold a number for each card, into single copies with an index,
 * and turns chosen copies back into quantities and medals. `List` feeds the page, and `ToSell` and
 * `MedalsFor` take card ids with one entry for each copy.
 */
#include "card/storage/StoredCards.h"

#include "api/userdata/UserCard.h"
#include "api/userdata/UserCardStorage.h"
#include "api/userdata/UserMedal.h"
#include "masterdata/Master.h"
#include "masterdata/tables/CardRarity.h"

namespace
{
constexpr int TopRank = 3; // each rank takes one copy

int RarityOf(int cardId)
{
    return Master<CardMasterAccessor>().Require(cardId).rarity;
}

// A card at evolve 1 still needs 2 copies, one that the player does not own needs 3, and from
// evolve 3 on it needs none.
int CopiesForRanks(int cardId)
{
    const auto card = Store<UserCard>().GetCardByCardId(cardId);
    return std::max(0, TopRank - (card ? card->evolve : 0));
}
} // namespace

std::vector<StoredCards::Copy> StoredCards::List(const View& view)
{
    std::vector<std::tuple<int, int, int>> records; // by what they are sorted, card id, number
    for (const auto& stored : Store<UserCardStorage>().All())
    {
        const int key = view.sortType == CardSortType::RARITY ? RarityOf(stored->cardId)
                        : view.sortType == CardSortType::NUM  ? stored->number
                                                              : 0;
        // The key is negated so that an ascending sort puts the highest first and still orders
        // equal keys by card id. A negative number counts as 0, or it would pull back the indexes
        // of later cards.
        records.emplace_back(-key, stored->cardId, std::max(0, stored->number));
    }
    std::ranges::sort(records);

    std::vector<Copy> copies;
    int before = 0;
    for (const auto& [key, cardId, number] : records)
    {
        if (view.refine.Lets(Master<CardMasterAccessor>().Require(cardId)))
            for (int copy = view.excludeEvolve ? CopiesForRanks(cardId) : 0; copy < number; copy++)
                copies.push_back({before + copy + 1, cardId});
        // Counted even for cards that were refined out, which keeps indexes stable. With 3 copies
        // of one card and 2 of the next, they are 1 to 3 and 4 to 5; if the first card needs 2 for
        // its ranks, `excludeEvolve` leaves just index 3 of it.
        before += number;
    }
    return copies;
}

std::vector<UserCardSellData> StoredCards::ToSell(const std::vector<int>& cardIds)
{
    std::vector<UserCardSellData> entries;
    for (const int cardId : cardIds)
        Entries::FindOrAdd(entries, &UserCardSellData::cardId, cardId).quantity++;
    return entries;
}

StoredCards::Sale StoredCards::MedalsFor(const std::vector<int>& cardIds)
{
    Sale sale;
    std::map<int, int> gained; // by medal
    for (int rarity = 1; rarity <= std::ssize(sale); rarity++)
    {
        const auto [medalId, perCopy] = Master<CardRarityMasterAccessor>().GetMetalInfo(rarity);
        const int gain = perCopy * static_cast<int>(std::ranges::count(cardIds, rarity, RarityOf));
        // With 100 of a medal that R and SR share, gains of 10 and 20 give {100, 10} and {110,
        // 20}.
        sale[rarity - 1] = {Store<UserMedal>().GetUserMedalCount(medalId) + gained[medalId], gain};
        gained[medalId] += gain;
    }
    return sale;
}

/*
 * Lists what the next step of a card costs, each material with the number asked for and the number
 * held. The card's master row and its present step select a row of the cost tables, and the
 * player's stores supply what is held. Where several items can pay one price, the list is first
 * built with 0 asked and the price is then spread over it.
 */
#include "rules/RaiseCosts.h"

#include "api/userdata/UserCard.h"
#include "api/userdata/UserCardStorage.h"
#include "api/userdata/UserItem.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/CardEvolve.h"
#include "masterdata/tables/CardExceed.h"
#include "masterdata/tables/Item.h"

namespace
{
RaiseMaterial Items(int itemId, int number)
{
    return {itemId, number, Store<UserItem>().GetNumberByItemId(itemId)};
}

const DTOCardEvolve& NextRank(const UserCardModel& card)
{
    // Capped at the top rank: with a top rank of 5, a card at 4 and a card at 5 both get the row
    // of 5.
    const int next = std::min(card.evolve + 1, CardUtil::GetTopRank(card.cardId));
    return Master<CardEvolveMasterAccessor>().RequireStep(Master<CardMasterAccessor>().Require(card.cardId).rarity,
                                                          next);
}
} // namespace

void RaiseMaterial::Spread(std::vector<RaiseMaterial>& items, int price)
{
    for (RaiseMaterial& item : items)
    {
        // A price of 10 over items of which 4, 3 and 5 are held asks for 4, 3 and 3. If only 1 of
        // the last were held, it would still be asked for 3, so a shortage shows in the last item
        // alone. An empty list stays empty.
        item.requNum = &item == &items.back() ? price : std::min(price, item.posseNum);
        price -= item.requNum;
    }
}

std::vector<const DTOItem*> RaiseCosts::Experience(const UserCardModel& card)
{
    const int attribute = Master<CardMasterAccessor>().Require(card.cardId).attribute;
    auto items = Master<ItemMasterAccessor>().GetByItemType("CardLevelUp");
    // Attribute 0 on an item fits a card of any attribute.
    std::erase_if(items, [&](const DTOItem* item) { return item->attribute != 0 && item->attribute != attribute; });
    return items;
}

std::vector<RaiseMaterial> RaiseCosts::LevelLimit(const UserCardModel& card)
{
    const auto next = CardUtil::ConvertNextExceedFindData(card.cardId);
    const DTOItem* coin = Master<ItemMasterAccessor>().GetCoin();
    if (!coin)
        throw std::runtime_error("no item is the coin");
    auto& steps = Master<CardExceedMasterAccessor>();
    std::vector<RaiseMaterial> materials;
    for (const auto& item : steps.ConvertCardExceedItemData(next.attribute, next.rarity, next.step))
        materials.push_back(Items(item.itemId, item.quantity));
    // RequireStep takes the rarity before the attribute, the other way round from
    // ConvertCardExceedItemData above.
    materials.push_back(Items(coin->id, steps.RequireStep(next.rarity, next.attribute, next.step).coin));
    return materials;
}

RaiseMaterial RaiseCosts::RankInCopies(const UserCardModel& card)
{
    // A card without a storage record counts as 0 copies.
    const auto stored = Store<UserCardStorage>().GetByMasterId(card.cardId);
    return {card.cardId, NextRank(card).cardNum, stored ? stored->number : 0, card.imageId};
}

std::vector<RaiseMaterial> RaiseCosts::RankInItems(const UserCardModel& card)
{
    std::vector<RaiseMaterial> items;
    for (const int itemId : CardUtil::ConvertEvoRankUpRequItemData(card.cardId))
        items.push_back(Items(itemId, 0));
    // Overwrites the zeros entered above; the price is one total for all the items together.
    RaiseMaterial::Spread(items, NextRank(card).evolveItemNum);
    return items;
}

#pragma once

#include "core/util/YarboEnum.h"
#include "rules/DataConvertUtil.h"

/// A row of any shop, with what the player has bought of it.
struct ShopLine
{
    ShopType shopType = ShopType::ITEM_SHOP;
    int shopId = 0; // of an exchange
    int shopMasterId = 0;
    int eventId = 0;
    int sort = 0;
    std::string name;
    std::string special;
    std::string rewards;
    int quantity = 0; // a product's premium currency
    int price = 0;    // of a product in yen
    Constants::RewardType consumeItemType = Constants::RewardType::CURRENCY;
    int consumeItemId = 0;
    int numberLimit = 0; // below 1: none
    int times = 0;
    bool isDaily = false;
    std::string endAt;
    bool isLimited = false; // a product, for a player with a spending limit
    bool isNew = false;

    /// Throws when the tables lack the row.
    static ShopLine Of(ShopType shopType, int shopId, int shopMasterId, int eventId = 0);

    /// What an exchange has on sale now, or with 0 the item shop.
    static std::vector<ShopLine> OnSaleIn(int shopId);

    static std::vector<ShopLine> OnSaleInEvent(int eventId);
    /// By their sort numbers, but the sold-out ones last.
    static void Order(std::vector<ShopLine>& lines);

    int Remaining() const { return numberLimit - times; }
    bool IsSoldOut() const { return numberLimit > 0 && Remaining() < 1; }
    /// One without an end never has.
    bool HasEnded() const;
    bool IsPackage() const { return DataConvertUtil::RewardList(rewards).rewardList.size() > 1; }

    /// With their names; a product's currency first.
    std::vector<DataConvertUtil::RewardData> Contents() const;

    int HeldCost() const;
    /// Of its first reward.
    int HeldGoods() const;
    /// How often the player can buy it, by his means and its limit.
    int AffordableCount() const;
    /// Whether counts of its cost are written like prices.
    bool GroupsDigits() const;
};

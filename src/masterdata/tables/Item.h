#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOItem : BaseDto
{
    std::string type; // "Coin", "SkipTicket" and so on
    std::string name;
    int rarity = 0;
    int attribute = 0; // 0: suits every card
    int effect = 0;    // experience
    int memberId = 0;  // whose cards it serves
    std::string itemEffect;
    int sell = 0;
    int upperLimit = 0; // the most that a player can hold
    int showInItemList = 0;
    std::string displayStartAt;
    std::string displayEndAt;
    int priceFormat = 0; // 1: counts are written like prices
    FIELDS(BaseDto, type, name, rarity, attribute, effect, memberId, itemEffect, sell, upperLimit, showInItemList,
           displayStartAt, displayEndAt, priceFormat)
};

class ItemMasterAccessor : public BaseMasterDataAccessor<DTOItem, "/item">
{
public:
    /// Null when the table has none.
    const DTOItem* GetCoin();
    const DTOItem* GetSkipTicket();

    /// What raises the rank of the member's cards. Throws a std::runtime_error when there is no such item.
    const DTOItem& GetCardExceedItem(int memberId);
    const DTOItem& GetCardLowExceedItem(int memberId);

    std::vector<const DTOItem*> GetByItemType(std::string_view itemType);
    bool IsPriceFormat(int itemId);

private:
    const DTOItem& RequireOfMember(std::string_view itemType, int memberId);
};

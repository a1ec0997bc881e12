/*
 * Looks up items by their type text, alone or together with a member. The coin and skip ticket
 * lookups hand back a pointer that may be null, while both exceed lookups share one helper that
 * throws when no row matches.
 */
#include "masterdata/tables/Item.h"

#include "masterdata/Rows.h"

const DTOItem* ItemMasterAccessor::GetCoin()
{
    return FirstWith(All(), &DTOItem::type, "Coin");
}

const DTOItem* ItemMasterAccessor::GetSkipTicket()
{
    return FirstWith(All(), &DTOItem::type, "SkipTicket");
}

const DTOItem& ItemMasterAccessor::GetCardExceedItem(int memberId)
{
    return RequireOfMember("CardExceedMember", memberId);
}

const DTOItem& ItemMasterAccessor::GetCardLowExceedItem(int memberId)
{
    return RequireOfMember("CardExceedMemberLow", memberId);
}

const DTOItem& ItemMasterAccessor::RequireOfMember(std::string_view itemType, int memberId)
{
    const auto isWanted = [&](const DTOItem& item) { return item.memberId == memberId && item.type == itemType; };
    if (const DTOItem* item = LastWhere(All(), isWanted))
        return *item;
    // Names both parts of the key, so a miss reads like "CardExceedMember of member 3".
    throw MissingRow(FilePath, fmt::format("{} of member {}", itemType, memberId));
}

std::vector<const DTOItem*> ItemMasterAccessor::GetByItemType(std::string_view itemType)
{
    return AllWith(All(), &DTOItem::type, itemType);
}

bool ItemMasterAccessor::IsPriceFormat(int itemId)
{
    return Require(itemId).priceFormat == 1;
}

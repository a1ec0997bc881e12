/*
 * Applies the shared sale filter to the whole item table.
 */
#include "masterdata/tables/ShopItem.h"

#include "masterdata/SalePeriod.h"

std::vector<const DTOShopItem*> ShopItemMasterAccessor::GetAvailableItems()
{
    return OnSale(All());
}

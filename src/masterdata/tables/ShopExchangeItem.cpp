/*
 * Narrows the items of one shop to those on sale.
 */
#include "masterdata/tables/ShopExchangeItem.h"

#include "masterdata/SalePeriod.h"

std::vector<const DTOShopExchangeItem*> ShopExchangeItemMasterAccessor::GetAvailableItems(int shopId)
{
    return OnSale(All(shopId));
}

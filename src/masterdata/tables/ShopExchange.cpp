/*
 * Narrows the whole shop table to the rows on sale.
 */
#include "masterdata/tables/ShopExchange.h"

#include "masterdata/SalePeriod.h"

std::vector<const DTOShopExchange*> ShopExchangeMasterAccessor::GetAvailableItems()
{
    return OnSale(All());
}

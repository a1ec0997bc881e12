/*
 * Narrows an event's shop table down to what OnSale lets through.
 */
#include "masterdata/tables/EventShopItem.h"

#include "masterdata/SalePeriod.h"

std::vector<const DTOEventShopItem*> EventShopItemMasterAccessor::GetAvailableItems(int eventId)
{
    return OnSale(All(eventId));
}

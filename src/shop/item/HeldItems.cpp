/*
 * Builds the entries of one tab from the stored holdings and their master rows. A holding without
 * a row, or with a count of zero or less, is dropped from all three sources. Items and tickets
 * must also be within their display period, which isn't asked of recoveries. List returns a new
 * vector each time, so a caller can compare it with the one it shows.
 */
#include "shop/item/HeldItems.h"

#include "api/userdata/Store.h"
#include "api/userdata/UserItem.h"
#include "api/userdata/UserRecovery.h"
#include "api/userdata/UserTicket.h"
#include "core/util/GameClock.h"
#include "core/util/YarboEnum.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Item.h"
#include "masterdata/tables/Recovery.h"
#include "masterdata/tables/Ticket.h"

namespace HeldItems
{

namespace
{

using enum Constants::RewardType;

bool IsShownNow(const auto& row)
{
    return DateUtil::IsBetween(row.displayStartAt, row.displayEndAt, GameClock::Now());
}

/// None for what the header shows, and what is only counted.
std::optional<ContentType> TabOf(const DTOItem& item)
{
    if (item.showInItemList == 0 || item.type == "Coin" || item.type == "SupportPoint")
        return std::nullopt;
    // Both key types go to the key tab, whatever else gets this far to the item tab. The empty
    // result from above equals no tab, so AddItems drops such a row without a check of its own.
    return item.type == "LoveKeyMember" || item.type == "KareshiKeyMember" ? ContentType::KEY : ContentType::ITEM;
}

void AddRecoveries(std::vector<Entry>& entries)
{
    for (const auto& [id, number] : Store<UserRecovery>().All())
        if (const DTORecovery* row = Master<RecoveryMasterAccessor>().Find(id);
            row && number > 0 && row->staminaId == std::to_underlying(StaminaType::STAMINA))
            entries.emplace_back(RECOVERY, id, number, row->name, row->description, row->upperLimit);
}

void AddItems(std::vector<Entry>& entries, ContentType tab)
{
    for (const auto& held : Store<UserItem>().All())
        if (const DTOItem* row = Master<ItemMasterAccessor>().Find(held->itemId);
            row && held->number > 0 && TabOf(*row) == tab && IsShownNow(*row))
            entries.emplace_back(ITEM, row->id, held->number, row->name, row->itemEffect, row->upperLimit);
}

void AddTickets(std::vector<Entry>& entries)
{
    for (const auto& held : Store<UserTicket>().All())
        if (const DTOTicket* row = Master<TicketMasterAccessor>().Find(held->ticketId);
            row && held->number > 0 && IsShownNow(*row))
            entries.emplace_back(TICKET, row->id, held->number, row->name, row->description, row->upperLimit);
}

} // namespace

std::vector<Entry> List(ContentType tab)
{
    std::vector<Entry> entries;
    switch (tab)
    {
    case ContentType::ITEM:
        AddRecoveries(entries);
        AddItems(entries, tab);
        // Recoveries and items come from two stores, so they are ordered together by reward type
        // and then by id. The other tabs keep the order of their store.
        std::ranges::sort(entries, {}, [](const Entry& entry) { return std::pair(entry.rewardType, entry.id); });
        break;
    case ContentType::KEY:
        AddItems(entries, tab);
        break;
    case ContentType::GACHA:
        AddTickets(entries);
        break;
    }
    return entries;
}

} // namespace HeldItems

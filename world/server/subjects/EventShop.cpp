// What the events sell for gems.
#include "api/endpoints/EventShopRequests.h"
#include "masterdata/tables/EventShopItem.h"
#include "world/server/Handler.h"
#include "world/server/shared/Events.h"

namespace server::eventShop
{

namespace
{

struct EventPurchases : Record
{
    static constexpr const char* Name = "event shop";
    std::vector<EventUserShopItemCounterModel> event_user_shop_item_counter;
    FIELDS(Record, event_user_shop_item_counter)
};

Counter CounterOf(Call& call, int eventId, const DTOEventShopItem& item)
{
    auto& row = RowOf(call.EventState<EventPurchases>(eventId).event_user_shop_item_counter,
                      &EventUserShopItemCounterModel::shopItemId, item.id);
    return Counter(call, row.times, row.resetAt, item.isDaily ? Reset::AtResetHour : Reset::Never);
}

/// Lets the daily counts of an earlier day begin anew.
void RenewCounts(Call& call, int eventId)
{
    for (const auto& row : call.EventState<EventPurchases>(eventId).event_user_shop_item_counter)
        if (IsKnown<EventShopItemMasterAccessor>(eventId, row.shopItemId))
            CounterOf(call, eventId, Known<EventShopItemMasterAccessor>(eventId, row.shopItemId));
}

void Info(Call& call, const EventPostData& post)
{
    RenewCounts(call, EnterEvent(call, post.eventId).id);
}

void Buy(Call& call, const EventShopItemBuyPost& post)
{
    RenewCounts(call, EnterEvent(call, post.eventId).id);
    const auto& item = Open(Known<EventShopItemMasterAccessor>(post.eventId, post.shopItemId), Code::Impossible);
    const int number = Count(post.number);
    CounterOf(call, post.eventId, item).Add(number, item.upperLimit);
    Take(call, Goods(Gems(item.price)) * number, Reason::Shop);
    Grant(call, Goods(item.rewards) * number, Reason::Shop);
    Report(call, {.what = Did::Buy, .count = number, .id = item.id, .eventId = post.eventId});
}

const Subject subject({.endpoints = {Handles<EventShopItemInfoRequest>(Info), Handles<EventShopItemBuyRequest>(Buy)}});

} // namespace

} // namespace server::eventShop

#include "world/server/Endpoint.h"

namespace server
{

namespace
{

struct ShopItemInfoAnswer : Record
{
    std::vector<UserShopItemCounterModel> user_shop_item_counter;
    std::vector<UserExchangeCounterModel> user_exchange_counter;
    FIELDS(Record, user_shop_item_counter, user_exchange_counter)
};

Answer GetShopItems(Call& call, const NoFields&)
{
    ShopItemInfoAnswer answer;
    answer.user_shop_item_counter = call.player.shopItemCounters;
    answer.user_exchange_counter = call.player.exchangeCounters;
    return answer;
}

const Endpoint endpoints[] = {
    {"api/shop/item/info", GetShopItems},
};

} // namespace

} // namespace server

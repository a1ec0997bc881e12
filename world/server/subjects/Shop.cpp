// The item shop, the sale of items, the exchanges, and stamina for items or gems.

#include "api/endpoints/ExchangeRequests.h"
#include "api/endpoints/ItemRequests.h"
#include "api/endpoints/ShopItemRequests.h"
#include "api/endpoints/StaminaRequests.h"
#include "masterdata/tables/Item.h"
#include "masterdata/tables/Medal.h"
#include "masterdata/tables/Recovery.h"
#include "masterdata/tables/ShopExchange.h"
#include "masterdata/tables/ShopExchangeItem.h"
#include "masterdata/tables/ShopItem.h"
#include "masterdata/tables/ShopStamina.h"
#include "world/server/Handler.h"
#include "world/server/shared/Growth.h"

namespace server::shop
{
namespace
{

struct Purchases : Record
{
    static constexpr const char* Name = "shop";
    std::vector<UserShopItemCounterModel> user_shop_item_counter;
    std::vector<UserExchangeCounterModel> user_exchange_counter;
    FIELDS(Record, user_shop_item_counter, user_exchange_counter)
};

Counter CounterOf(Call& call, const DTOShopItem& item)
{
    auto& row = RowOf(call.State<Purchases>().user_shop_item_counter, &UserShopItemCounterModel::shopItemId, item.id);
    return Counter(call, row.times, row.resetAt, item.isDaily ? Reset::AtResetHour : Reset::Never);
}

Counter CounterOf(Call& call, int exchangeId, const DTOShopExchangeItem& item)
{
    auto& row = RowOf(call.State<Purchases>().user_exchange_counter, &UserExchangeCounterModel::exchangeId, exchangeId,
                      &UserExchangeCounterModel::exchangeItemId, item.id);
    return Counter(call, row.exchangeCount, row.resetAt, item.isDaily ? Reset::AtResetHour : Reset::Never);
}

/// Lets the daily counts of an earlier day begin anew.
void RenewCounts(Call& call)
{
    const Purchases purchases = call.State<Purchases>();
    for (const auto& row : purchases.user_shop_item_counter)
        if (IsKnown<ShopItemMasterAccessor>(row.shopItemId))
            CounterOf(call, Known<ShopItemMasterAccessor>(row.shopItemId));
    for (const auto& row : purchases.user_exchange_counter)
        if (IsKnown<ShopExchangeItemMasterAccessor>(row.exchangeId, row.exchangeItemId))
            CounterOf(call, row.exchangeId, Known<ShopExchangeItemMasterAccessor>(row.exchangeId, row.exchangeItemId));
}

void Buy(Call& call, const ShopItemBuyPost& post)
{
    const DTOShopItem& item = Open(Known<ShopItemMasterAccessor>(post.shopItemId));
    const int number = Count(post.number);
    RenewCounts(call);
    CounterOf(call, item).Add(number, item.numberLimit);
    Take(call, Goods(Gems(item.price)) * number, Reason::Shop);
    Grant(call, Goods(item.rewards) * number, Reason::Shop);
    Report(call, {Did::Buy, number, item.id});
}

void Sell(Call& call, const UserItemSellPostData& post)
{
    Require(RewardType(post.rewardTypeId) == RewardType::ITEM, "これは売却できません");
    const DTOItem& item = Known<ItemMasterAccessor>(post.masterId);
    Require(item.sell > 0, "このアイテムは売却できません");
    const int number = Count(post.quantity);
    Take(call, Item(item.id, number));
    Grant(call, Goods(Coins(item.sell)) * number, Reason::Sale);
}

/// Whether an exchange takes it, now or later.
bool IsStillTaken(const DTOMedal& medal)
{
    return std::ranges::any_of(Master<ShopExchangeMasterAccessor>().All(),
                               [&](const DTOShopExchange& shop)
                               {
                                   return RewardType(shop.costType) == RewardType::MEDAL &&
                                          shop.costMasterId == medal.id && IsOnSale("", shop.endAt);
                               });
}

void ExchangeInfo(Call& call, ShopExchangeItemInfoResponse& answer)
{
    RenewCounts(call);
    for (const DTOMedal& medal : Master<MedalMasterAccessor>().All())
    {
        if (medal.convertItem.empty() || IsStillTaken(medal))
            continue;
        const int held = Held(call, Good(RewardType::MEDAL, medal.id, 1));
        if (held == 0)
            continue;
        Take(call, Good(RewardType::MEDAL, medal.id, held));
        Grant(call, Goods(medal.convertItem) * held, Reason::Exchange);
        answer.convert_medal.push_back({.medalId = medal.id, .number = held});
    }
}

void Exchange(Call& call, const ShopExchangeItemBuyPost& post)
{
    const DTOShopExchange& shop = Open(Known<ShopExchangeMasterAccessor>(post.exchangeId));
    const DTOShopExchangeItem& item = Open(Known<ShopExchangeItemMasterAccessor>(shop.id, post.exchangeItemId));
    const int number = Count(post.quantity, 999999);
    RenewCounts(call);
    CounterOf(call, shop.id, item).Add(number, item.numberLimit);
    Take(call, Goods(Good(RewardType(shop.costType), shop.costMasterId, item.cost)) * number, Reason::Exchange);
    Grant(call, Goods(item.rewards) * number, Reason::Exchange);
    Report(call, {Did::Exchange, number, item.id});
}

void Recover(Call& call, int staminaId, const RewardModel& price, int effect, int quantity)
{
    constexpr int stamina = 1;
    Require(staminaId == stamina, "これでは回復できません");
    Take(call, Goods(price) * Count(quantity), Reason::Stamina);
    AddStamina(call, std::int64_t(effect) * quantity);
}

void RecoverByItem(Call& call, const RecoveryUsePost& post)
{
    const DTORecovery& item = Known<RecoveryMasterAccessor>(post.recoveryId);
    Recover(call, item.staminaId, Good(RewardType::RECOVERY, item.id, 1), item.effect, post.quantity);
}

/// Both requests name the kind of stamina, and not the row of the offer.
void RecoverByGems(Call& call, const RecoveryCurrencyPost& post)
{
    const DTOShopStamina offer = Master<ShopStaminaMasterAccessor>().GetStamina();
    Require(offer.effect > 0, "これでは回復できません");
    Recover(call, post.shopStaminaId, Gems(offer.price), offer.effect, post.quantity);
}

void BuyStamina(Call& call, const UserStaminaPostData& post)
{
    RecoverByGems(call, {.shopStaminaId = post.shopStaminaId, .quantity = 1});
}

const Subject subject({.endpoints = {
                           Handles<ShopItemInfoRequest>(RenewCounts),
                           Handles<ShopItemBuyRequest>(Buy),
                           Handles<UserItemSellRequest>(Sell),
                           Handles<ShopExchangeItemInfoRequest>(ExchangeInfo),
                           Handles<ShopExchangeItemBuyRequest>(Exchange),
                           Handles<RecoveryUseItemRequest>(RecoverByItem),
                           Handles<RecoveryUseCurrencyRequest>(RecoverByGems),
                           Handles<ShopStaminaBuyRequest>(BuyStamina),
                       }});

} // namespace
} // namespace server::shop

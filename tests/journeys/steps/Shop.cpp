// What no page of the shops opens.

#include "masterdata/Master.h"
#include "shop/item/ItemBuyInputPopup.h"
#include "shop/stamina/StaminaRecoveryContents.h"
#include "tests/journeys/run/Verb.h"

namespace
{

/// recovery gems|items|shop [bp]
void Recovery(Player& player, const Step& step)
{
    using Content = StaminaRecoveryContentPopup::Content;
    // Any word besides "gems" and "items" opens the shop part, and any second word besides "bp"
    // means stamina.
    const Content content = step.Says(0, "gems")    ? Content::Currency
                            : step.Says(0, "items") ? Content::Item
                                                    : Content::Shop;
    OpenPopup<StaminaRecoveryContentPopup>(content, step.Says(1, "bp") ? StaminaType::BP : StaminaType::STAMINA)
        .Forget();
    // The popup is opened without being awaited, so the step itself waits until its contents are
    // there.
    player.Do("wait StaminaContents");
}

void BuyInput(Player& player, const Step& step)
{
    // The row has to exist in the shop's table, and both words have to begin with a number, or
    // stoi throws. The count is passed twice, so "buy-input 12 3" gives the number 3 and the text
    // "3".
    const ItemBuyInputPopup::Data data{.masterData = Master<ShopItemMasterAccessor>().Require(std::stoi(step.Word(0))),
                                       .buyCount = std::stoi(step.Word(1)),
                                       .buyCountText = step.Word(1)};
    OpenPopup<ItemBuyInputPopup>(data).Forget();
    player.Do("wait ItemBuyInput");
}

const Verb UNNAMED[]{{"recovery", Recovery}, {"buy-input", BuyInput}};

} // namespace

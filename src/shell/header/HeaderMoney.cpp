/*
 * Shows one amount, chosen by _kind, and refreshes it when the player's data change. Coins and
 * currency are read from the stores at every Refresh, whereas an Item shows the number last given
 * to SetItemImage. Refresh also decides whether the buy button can be used.
 */
#include "shell/header/HeaderMoney.h"

#include "api/userdata/Store.h"
#include "api/userdata/UserCurrency.h"
#include "api/userdata/UserInfo.h"
#include "api/userdata/UserItem.h"
#include "controls/button/BaseButton.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Item.h"
#include "rules/TutorialManager.h"

COMPONENT(HeaderMoney, OnClickPurchaseShop)

void HeaderMoney::Created()
{
    // Takes any argument, so that one lambda serves publishers of different types.
    const auto refresh = [this](const auto&) { Refresh(); };
    Keep(Store<UserInfo>().userInfoObservable.Subscribe(refresh));
    // Coins are counted as an item and follow the item updates; Total, Paid and Free follow the
    // currency. The kind Item needs neither.
    if (_kind == Kind::Coin)
        Keep(ServerObverver::UserItem::UpdateSubject.Subscribe(refresh));
    else if (_kind != Kind::Item)
    {
        Keep(ServerObverver::UserCurrency::Currency.SubscribeToChanges(refresh));
        SpriteLoader::reward.LoadCurrencyImage(_icon).Forget();
    }
}

void HeaderMoney::SetItemImage(int itemId, int number)
{
    // Stored before Refresh, which reads it through Count.
    _itemNumber = number;
    SpriteLoader::reward.LoadItemImage(itemId, _icon).Forget();
    Refresh();
}

int HeaderMoney::Count() const
{
    switch (_kind)
    {
    case Kind::Total:
        return Store<UserCurrency>().GetTotalCurrency();
    case Kind::Paid:
        return Store<UserCurrency>().GetPaidCurrency();
    case Kind::Free:
        return Store<UserCurrency>().GetFreeCurrency();
    case Kind::Item:
        return _itemNumber;
    case Kind::Coin:
        break;
    }
    const DTOItem* coin = Master<ItemMasterAccessor>().GetCoin();
    // Shows 0 as long as the table names no coin.
    return coin ? Store<UserItem>().GetNumberByItemId(coin->id) : 0;
}

void HeaderMoney::Refresh()
{
    _countText->SetText(StringUtil::ToPriceFormat(Count()));
    _buyButton->SetEnable(TutorialManager::IsTutorialCleared(TutorialDefine::COMPLETE));
    // Which item the coin is stands in a table, and the header may be there before the tables.
    if (_kind == Kind::Coin && !_icon->GetSprite().texture)
        if (const DTOItem* coin = Master<ItemMasterAccessor>().GetCoin())
            SpriteLoader::reward.LoadItemImage(coin->id, _icon).Forget();
}

/*
 * Lists an event's goods in a grid and sells them. Opening the popup asks the server for the
 * shop's state, and only a good answer brings up the grid. A tap on a line then leads through Buy:
 * confirm, check the sale's end, send the purchase, refresh the grid and show the result.
 */
#include "api/endpoints/EventShopRequests.h"
#include "controls/list/GridView.h"
#include "engine/base/ComponentClass.h"
#include "event/common/EventPopups.h"
#include "masterdata/tables/Message.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shop/ShopCommon.h"
#include "shop/item/ShopItemConfirmPopup.h"
#include "shop/product/CurrencyHistory.h"
#include "shop/unit/ShopLine.h"

/// What an event sells for the premium currency.
class EventShopPopup : public BasePopup
{
public:
    static inline const LayoutOf<EventShopPopup> LAYOUT{LayoutPopupName::EVENT_SHOP_POPUP};

    Ptr<GridView> _shopItemGridView;
    FIELDS(BasePopup, _shopItemGridView)

    void SetData(int eventId) { _eventId = eventId; }

    Task<> OnCreate() override
    {
        // Not awaited, so the popup opens at once and the grid follows when the answer is there.
        Initialize().Forget();
        return {};
    }

    void OnClickLaw() { Shop::ShowLaw(); }
    Task<> OnClickHistoryButton() { return ShowHistoryCurrencyPopup(); }

private:
    Task<> Initialize()
    {
        // The popup may have been closed during the request, so its existence is checked before
        // the grid is touched.
        if (!(co_await EventShopItemInfoRequest().Post({.eventId = _eventId})).ok || !Exists())
            co_return;
        _shopItemGridView->GetNode().SetActive(true);
        _shopItemGridView->OnItemClicked<ShopLine>([this](ShopLine line) { Buy(std::move(line)).Forget(); });
        ReloadShopItems(true);
    }

    void ReloadShopItems(bool toTop) { _shopItemGridView->SetItems(ShopLine::OnSaleInEvent(_eventId), toTop); }

    Task<> Buy(ShopLine line)
    {
        const int number = co_await ShopItemConfirmPopup::ShowShopItemConfirmPopup(line);
        // Zero means nothing is to be bought.
        if (number == 0)
            co_return;
        // The sale may have run out while the confirmation stood open.
        if (line.HasEnded())
            co_return RefuseEndedSale();

        // Read before the request, since the purchase changes what is held and ShowBought needs
        // the earlier amounts.
        const int goodsBefore = line.HeldGoods();
        const int costBefore = line.HeldCost();
        const auto answer = co_await EventShopItemBuyRequest().Post(
            {.eventId = _eventId, .shopItemId = line.shopMasterId, .number = number});
        if (!answer.ok)
            co_return;
        ReloadShopItems(false);
        co_await ShopItemConfirmPopup::ShowBought(line, number, goodsBefore, costBefore);
    }

    void RefuseEndedSale()
    {
        Shop::Tell(Message(Msg::SHOP_ITEM_SALE_ENDED));
        ReloadShopItems(true);
        // Counted after the reload: with the last line gone there is nothing left to sell.
        if (_shopItemGridView->DataCount() == 0)
            YarboUiPopupManager::Instance()->CloseAll();
    }

    int _eventId = 0;
};
COMPONENT(EventShopPopup, OnClickLaw, OnClickHistoryButton)

Task<> ShowEventShopPopup(int eventId)
{
    co_await OpenPopup<EventShopPopup>(eventId);
}

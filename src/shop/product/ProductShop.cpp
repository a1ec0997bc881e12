// The shop of the premium currency, as a popup and as a page.

#include "api/endpoints/ShopProductRequests.h"
#include "api/localsave/LocalSaveShop.h"
#include "controls/list/GridView.h"
#include "controls/list/ScrollRectView.h"
#include "controls/text/BaseText.h"
#include "core/util/GameClock.h"
#include "masterdata/tables/ShopProduct.h"
#include "shell/contexts/ShopContexts.h"
#include "shell/header/HeaderMoney.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/popup/MessagePopup.h"
#include "shell/popup/SimpleErrorPopup.h"
#include "shell/services/AppBackendManager.h"
#include "shop/ShopCommon.h"
#include "shop/product/CurrencyHistory.h"
#include "shop/product/ProductLineup.h"
#include "shop/product/PurchaseAge.h"
#include "shop/purchase/YarboIAPManager.h"
#include "shop/unit/ShopUnits.h"

/// Shows what a pack holds, before it is bought and afterwards.
class ShopProductConfirmPopup : public BasePopup
{
public:
    static inline const LayoutOf<ShopProductConfirmPopup> LAYOUT{LayoutPopupName::SHOP_PRODUCT_CONFIRM_POPUP};

    // The popup serves both ends of a purchase: as a question before it and as a notice after it.
    enum class ConfirmType
    {
        BUY_CONFIRM = 0,
        FINISH_CONFIRM = 1,
    };

    Ptr<ShopItemSetDetailDataCellView> _packageItemInfo;
    Ptr<ScrollRectView> _scrollContent;
    Ptr<BaseText> _title;
    Ptr<Node> _lawObject;
    FIELDS(BasePopup, _packageItemInfo, _scrollContent, _title, _lawObject)

    void SetData(int shopMasterId, ConfirmType confirmType)
    {
        const ShopLine line = ShopLine::Of(ShopType::PRODUCT, 0, shopMasterId);
        const bool isBought = confirmType == ConfirmType::FINISH_CONFIRM;
        _packageItemInfo->SetMainData(line);
        _scrollContent->SetItems(line.Contents());
        SetTitle(Message(isBought ? Msg::SHOP_BUY_FINISH_TITLE : Msg::SHOP_BUY_CONFIRM_TITLE));
        _title->SetText(Message(isBought ? Msg::SHOP_BUY_FINISH : Msg::SHOP_BUY_CONFIRM));
        _lawObject->SetActive(!isBought);
        // Before the purchase the popup keeps its usual buttons, since Buy waits for a yes or no.
        // Afterwards there is nothing to decide, so a single button remains, named as the one that
        // closes.
        if (!isBought)
            return;
        SetButtonType(std::to_underlying(PopupButtonType::NAGATIVE_BUTTON));
        SetNegativeButtonName(Message(Msg::COMMON_LABEL_CLOSE));
    }

    void OnClickLaw() { Shop::ShowLaw(); }
};
COMPONENT(ShopProductConfirmPopup, OnClickLaw)

/// Tells that the player has cancelled the purchase.
class ProductShopFinishItemPopup : public BasePopup
{
public:
    static inline const LayoutOf<ProductShopFinishItemPopup> LAYOUT{LayoutPopupName::SHOP_PRODUCT_FINISH_ITEM_POPUP};

    void SetData() { SetTitle(Message(Msg::SHOP_PRODUCT_CANCEL_TITLE)); }
};
COMPONENT(ProductShopFinishItemPopup)

/// The packs on sale, and the way from a tap on one to its result. It holds no loading layer of its own: each request
/// brings one, and the store's dialog and the error popups have to be reached in between.
class ShopProductLineup : public Component
{
public:
    Ptr<GridView> _productScroller;
    FIELDS(Component, _productScroller)

    Task<> CreateLineupListItem()
    {
        // When the request fails, the lineup stays as it was.
        if ((co_await UserShopProductInfoRequest().Post({})).ok)
            ShowLineup();
    }

    /// By the server's last answer.
    void ShowLineup()
    {
        // The time of the last showing has to be read before SetShowAt overwrites it. The other
        // way round, the start of each product would be compared with the present moment, and
        // products begun since the last visit would lose their mark as new.
        LocalSaveShop& record = LocalSaveShop::Instance();
        _productScroller->OnItemClicked<ShopLine>([this](ShopLine line) { Buy(std::move(line)).Forget(); });
        _productScroller->SetItems(
            GetLineupItemData(YarboIAPManager::Instance().availableProducts(), record.productShowAt()));
        record.SetShowAt(GameClock::Now(), true);
        _productScroller->GetNode().SetActive(true);
    }

    void OnClickLaw() { Shop::ShowLaw(); }
    Task<> OnClickHistoryButton() { return ShowHistoryCurrencyPopup(); }

private:
    using ConfirmType = ShopProductConfirmPopup::ConfirmType;

    // Leads from the tap to the store: the question about age for a player with a limit, then the
    // contents of the pack, then the purchase. A no at either question ends it before the store is
    // asked.
    Task<> Buy(ShopLine line)
    {
        const int id = line.shopMasterId;
        if (line.isLimited && !co_await AskAgeAttention())
            co_return;
        if (!co_await Ask<ShopProductConfirmPopup>(id, ConfirmType::BUY_CONFIRM))
            co_return;

        // The store may answer long after this call, when the popup or page is already closed. So
        // the callbacks hold a Ptr and test it before use, and they copy the id instead of
        // referring to this task's locals.
        const Ptr<ShopProductLineup> self = this;
        const auto finish = [self, id]
        {
            if (self)
                self->Finish(id).Forget();
        };
        const auto failure = [self](PurchaseFailedReasonType type, StoreReason reason)
        {
            if (self)
                Failure(type, reason).Forget();
        };
        // The result that comes back here and the two callbacks are separate ways to report.
        // AgeError explains the limits by age, another failure gets the general message, and None
        // shows nothing here, leaving the word to `finish` and `failure`.
        const BuyFailureReason result = co_await YarboIAPManager::Instance().BuyProduct(
            Master<ShopProductMasterAccessor>().Require(id).productId, finish, failure);
        if (result == BuyFailureReason::AgeError)
            co_await ShowSpendingLimits();
        else if (result != BuyFailureReason::None)
            co_await ShowError(Msg::SHOP_PRODUCT_BUY_FAILED);
    }

    // Runs when the store reports success. The event is logged first, before the player has
    // anything to look at, and the lineup is fetched again last, so the list follows what the
    // server offers after the purchase.
    Task<> Finish(int shopMasterId)
    {
        AppBackendManager::Instance().LogPurchaseEvent(shopMasterId);
        co_await OpenPopup<ShopProductConfirmPopup>(shopMasterId, ConfirmType::FINISH_CONFIRM);
        co_await CreateLineupListItem();
    }

    // Chooses the message for a purchase that did not go through. It is static because it needs
    // nothing of the lineup, though the callback calls it just while the lineup is there.
    static Task<> Failure(PurchaseFailedReasonType type, StoreReason reason)
    {
        // Tested before the store's reason and whatever that reason is: here the trouble lies with
        // the server, and the player is told that the purchase will be completed later.
        if (type == PurchaseFailedReasonType::SERVER_ERROR)
            co_await ShowError(Msg::SHOP_PRODUCT_COMPLETED_LATER);
        else if (reason == StoreReason::ExistingPurchasePending)
            co_await MessagePopup::ShowSimpleMessagePopup({.title = Message(Msg::SHOP_PRODUCT_PENDING_TITLE),
                                                           .message = Message(Msg::SHOP_PRODUCT_PENDING),
                                                           .buttons = MessagePopup::ShowButtonType::CONFIRM_BUTTON});
        else if (reason == StoreReason::UserCancelled)
            co_await OpenPopup<ProductShopFinishItemPopup>();
        else
            co_await ShowError(Msg::SHOP_PRODUCT_BUY_FAILED);
    }

    // All errors of a purchase share one title and a single button to close; just the text
    // differs.
    static Task<> ShowError(int messageId)
    {
        co_await SimpleErrorPopup::ShowSimpleErrorPopup(Msg::SHOP_PRODUCT_ERROR_TITLE, messageId, {}, {}, {},
                                                        SimpleErrorPopup::ShowButtonType::CLOSE);
    }
};
COMPONENT(ShopProductLineup, OnClickLaw, OnClickHistoryButton)

class ShopProductListPopup : public BasePopup
{
public:
    static inline const LayoutOf<ShopProductListPopup> LAYOUT{LayoutPopupName::SHOP_PRODUCT_LIST_POPUP};

    Ptr<ShopProductLineup> _lineup;
    FIELDS(BasePopup, _lineup)

    static Task<> ShowShopProductPopup()
    {
        // The age comes first: if the player leaves that question, the shop does not open at all.
        if (co_await EnterPurchaseAge())
            co_await OpenPopup<ShopProductListPopup>();
    }

    Task<> SetData()
    {
        SetTitle(Shop::CurrencyName() + "ショップ");
        // The task is handed back and not forgotten, so whoever opens the popup can wait for the
        // first lineup.
        return _lineup->CreateLineupListItem();
    }
};
COMPONENT(ShopProductListPopup)
FILL_DOOR(showShopProductPopup, &ShopProductListPopup::ShowShopProductPopup)

class ShopCurrencyPageScheduler : public PageScheduler<ShopCurrencySceneContext, LayoutSceneName::SHOP_CURRENCY>
{
    // Fetches what is on sale before the page is made, which is why the controller can show the
    // lineup without a request of its own. Without an answer the page is refused.
    Task<> Prepare() override
    {
        if (!(co_await UserShopProductInfoRequest().Post({})).ok)
            Refuse("the server did not tell what is on sale");
    }
};
PAGE(ShopCurrencyPageScheduler)

class ShopCurrencyLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<ShopProductLineup> _lineup;
    FIELDS(BaseLayoutSceneController, _lineup)

protected:
    // With a known birthday, the answer fetched by Prepare is enough. Otherwise the question runs
    // as a task of its own and this returns at once: AskAgeFirst waits for the scene change to
    // end, and waiting for it here could hold up that very change.
    Task<> OnCreate() override
    {
        if (HasPurchaseBirthday())
            _lineup->ShowLineup();
        else
            AskAgeFirst().Forget();
        return {};
    }

private:
    Task<> AskAgeFirst()
    {
        // The popup must not open in the middle of a scene change. The token ends the wait if the
        // controller is destroyed first.
        co_await Until([] { return !YarboUiChangeSceneManager::Instance()->IsSceneChanging(); }, DestroyToken());
        // After the registration the products are fetched anew instead of taken from Prepare,
        // whose request went out before the age was known. A player who leaves the question goes
        // back to where he came from.
        if (co_await EnterPurchaseAge())
            co_await _lineup->CreateLineupListItem();
        else
            GoBack();
    }
};
COMPONENT(ShopCurrencyLayoutSceneController)

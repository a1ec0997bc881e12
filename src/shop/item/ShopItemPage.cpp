/*
 * Runs the page that shows the item shop and the exchanges one at a time. Before it opens, the
 * scheduler loads what was bought and exchanged and leaves the converted medals in the context,
 * from where the page tells them after the transition. Selecting a shop sets the current one, and
 * its name, period, holdings and goods are all drawn from that. A click on a line leads through
 * the confirmation, the request, the reload and the report, in this order.
 */
#include "api/client/AnswerChanges.h"
#include "api/endpoints/ExchangeRequests.h"
#include "api/endpoints/ShopItemRequests.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/item/RewardListUnit.h"
#include "controls/list/FocusOnScrollView.h"
#include "controls/list/GridView.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "masterdata/DateUtil.h"
#include "masterdata/tables/Medal.h"
#include "masterdata/tables/Message.h"
#include "masterdata/tables/ShopExchange.h"
#include "shell/contexts/ShopContexts.h"
#include "shell/header/HeaderMoney.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shop/ShopCommon.h"
#include "shop/item/ShopItemConfirmPopup.h"
#include "shop/unit/ShopUnits.h"

using Constants::RewardType;

// Asks the server twice, one request after the other, and refuses the page if either fails. The
// medals are read only after the check, as a failed answer has none to give.
class ShopItemPageScheduler : public PageScheduler<ShopItemSceneContext, LayoutSceneName::SHOP_ITEM>
{
    Task<> Prepare() override
    {
        if (!(co_await ShopItemInfoRequest().Post({})).ok)
            Refuse("the server did not tell what was bought");
        const auto exchanges = co_await ShopExchangeItemInfoRequest().Post({});
        if (!exchanges.ok)
            Refuse("the server did not tell what was exchanged");
        GetContext().convert_medal = exchanges->convert_medal;
    }
};
PAGE(ShopItemPageScheduler)

/// Tells what became of medals that no exchange takes any more.
class ConvertMedalPopup : public BasePopup
{
public:
    static inline const LayoutOf<ConvertMedalPopup> LAYOUT{LayoutPopupName::CONVERT_MEDAL_POPUP};

    Ptr<BaseText> _notice;
    Ptr<RewardListUnit> _before, _after;
    FIELDS(BasePopup, _notice, _before, _after)

    Task<> SetData(ConvertMedalModel model)
    {
        const DTOMedal medal = Master<MedalMasterAccessor>().Require(model.medalId);
        auto reward = DataConvertUtil::FirstRewardData(medal.convertItem).value();
        // The row names what a single medal turns into, so 3 medals worth 20 each become 60.
        reward.number *= model.number;
        _notice->SetText(Message(Msg::MEDAL_CONVERT_NOTICE, medal.name));
        co_await _before->SetData({{.rewardType = RewardType::MEDAL, .masterId = medal.id, .number = model.number}});
        co_await _after->SetData({reward});
    }
};
COMPONENT(ConvertMedalPopup)

/// A shop in the selector, shown by what it takes.
class ShopItemIconUnit : public FocusOnCell
{
public:
    // The defaults describe the item shop, which takes premium currency, so its entry needs no
    // values of its own.
    struct Data : FocusOnCellItemData
    {
        int shopId = 0; // 0: the item shop
        RewardType rewardType = RewardType::CURRENCY;
        int itemId = Shop::premiumCurrencyId;
    };

    Ptr<IconUnitComponent> _icon;
    // From the middle of the row to either end.
    float _offsetX = 240;
    float _positionY = -60;
    FIELDS(Component, _icon, _offsetX, _positionY)

    void UpdateContent(const FocusOnCellItemData& item) override
    {
        // The cast is valid only because the page fills this selector with Data entries and
        // nothing else.
        const auto& data = static_cast<const Data&>(item);
        _icon->SetData(data.rewardType, data.itemId).Forget();
        _icon->onClick = [this] { OnClickCell(); };
    }

    void UpdatePosition(float position) override
    {
        const float distance = std::abs(0.5f - position);
        // Position 0.5 is the middle. Within 0.05 of it the icon is large, from 0.6 in the center
        // down to 0.59; beyond that it drops to 0.4 at once, for instance at position 0.7.
        const float scale = distance < 0.05f ? 0.6f - 0.2f * distance : 0.4f;
        GetNode().SetScale({scale, scale, 1});
        // Maps 0 to 1 onto -_offsetX to _offsetX: with 240, position 0.25 gives -120. The clamp
        // holds cells further out at the ends, so 1.3 gives 240 just as 1 does.
        GetNode().SetPosition({(std::clamp(position, 0.f, 1.f) * 2 - 1) * _offsetX, _positionY});
    }
};
COMPONENT(ShopItemIconUnit)

/// The item shop and the exchanges, one at a time.
class ShopItemLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<FocusOnScrollView> _conssumeItemScrollView;
    Ptr<Node> _leftArrow, _rightArrow;
    Ptr<GridView> _shopItemGridView;
    Ptr<IconUnitComponent> _costIcon;
    Ptr<BaseText> _shopName, _heldText, _dateText;
    FIELDS(BaseLayoutSceneController, _conssumeItemScrollView, _leftArrow, _rightArrow, _shopItemGridView, _costIcon,
           _shopName, _heldText, _dateText)

    void OnClickLeftArrow() { _conssumeItemScrollView->SelectPrevCell(); }
    void OnClickRightArrow() { _conssumeItemScrollView->SelectNextCell(); }
    void OnClickLaw() { Shop::ShowLaw(); }
    Task<> OnClickStone() { return showShopProductPopup(); }

protected:
    Task<> OnCreate() override
    {
        _shopItemGridView->OnItemClicked<ShopLine>([this](ShopLine line) { Buy(std::move(line)).Forget(); });
        CreateConsumeItemArea();
        // A shop may take premium currency or something else the player holds, so both signals
        // redraw the amount. The goods aren't touched here; they are reloaded by Select and Buy.
        Keep(ServerObverver::UserCurrency::Currency.SubscribeToChanges([this](const auto&) { ShowHeld(); }));
        Keep(AnswerChanges::stored.Subscribe([this] { ShowHeld(); }));
        // Not awaited, since it lasts until the player has closed the last popup, and the page
        // must be ready before that.
        ShowConvertPopup().Forget();
        co_return;
    }

private:
    void CreateConsumeItemArea()
    {
        auto shops = Master<ShopExchangeMasterAccessor>().GetAvailableItems();
        // Stable, so exchanges with the same sort value keep the order in which they were
        // returned.
        std::ranges::stable_sort(shops, {}, &DTOShopExchange::sort);
        // Index 0 is the item shop. The page starts there too if the context names no exchange or
        // one that isn't available, because first then stays 0.
        _consumeItemList.assign(1, {});
        int first = 0;
        for (const DTOShopExchange* shop : shops)
        {
            // Compared before the entry is appended, so the size is the index the entry is about
            // to get: 1 for the first exchange.
            if (shop->id == GetSceneContext<ShopItemSceneContext>().shopId)
                first = static_cast<int>(_consumeItemList.size());
            auto& entry = _consumeItemList.emplace_back();
            entry.shopId = shop->id;
            entry.rewardType = RewardType(shop->costType);
            entry.itemId = shop->costMasterId;
        }
        _conssumeItemScrollView->UpdateData(_consumeItemList);
        // Set before SelectCell, so that the first selection already reaches Select and fills the
        // page.
        _conssumeItemScrollView->OnSelectionChanged([this](int index) { Select(index); });
        _conssumeItemScrollView->SelectCell(first, 0);
    }

    void Select(int index)
    {
        _leftArrow->SetActive(index > 0);
        // With three shops, index 2 hides the right arrow, as 3 < 3 is false.
        _rightArrow->SetActive(index + 1 < std::ssize(_consumeItemList));
        _currentCostItem = _consumeItemList.at(static_cast<std::size_t>(index));
        // Null for the item shop, and also when the exchange's row isn't found; the name is then
        // that of the item shop and the period stays empty.
        const DTOShopExchange* shop =
            _currentCostItem.shopId ? Master<ShopExchangeMasterAccessor>().Find(_currentCostItem.shopId) : nullptr;
        _shopName->SetText(shop ? shop->name : "アイテムショップ");
        _dateText->SetText(shop && !shop->isTermHidden
                               ? "開催期間:" +
                                     DateUtil::GetTermStringFormat(shop->startAt, shop->endAt, "yyyy/MM/dd", false)
                               : "");
        _costIcon->SetData(_currentCostItem.rewardType, _currentCostItem.itemId).Forget();
        ReloadShopItems(true);
    }

    void ShowHeld()
    {
        // A line without goods, filled only on its cost side, so that the amount is counted and
        // written by the same rules as for a line on sale.
        const ShopLine cost{.shopType = _currentCostItem.shopId ? ShopType::EXCHANGE : ShopType::ITEM_SHOP,
                            .consumeItemType = _currentCostItem.rewardType,
                            .consumeItemId = _currentCostItem.itemId};
        _heldText->SetText(cost.GroupsDigits() ? StringUtil::ToPriceFormat(cost.HeldCost())
                                               : std::to_string(cost.HeldCost()));
    }

    // A change of shop starts at the top; after a purchase the list keeps its place, so the player
    // finds the line he just bought from.
    void ReloadShopItems(bool toTop)
    {
        ShowHeld();
        _shopItemGridView->SetItems(ShopLine::OnSaleIn(_currentCostItem.shopId), toTop);
    }

    // Works on its own copy of the line, because the reload replaces the grid's entries before
    // ShowBought needs it.
    Task<> Buy(ShopLine line)
    {
        const int number = co_await ShopItemConfirmPopup::ShowShopItemConfirmPopup(line);
        if (number == 0)
            co_return;
        const bool isExchange = line.shopType == ShopType::EXCHANGE;
        // Asked only after the confirmation, since the sale may end while the popup is open.
        // Nothing is sent then, and the list is built anew. For an exchange this isn't checked
        // here.
        if (!isExchange && line.HasEnded())
        {
            Shop::Tell(Message(Msg::SHOP_ITEM_SALE_ENDED));
            co_return ReloadShopItems(true);
        }

        // Both must be read before the request, as ShowBought shows the holdings from before the
        // purchase.
        const int goodsBefore = line.HeldGoods();
        const int costBefore = line.HeldCost();
        bool ok = false;
        if (isExchange)
            ok = (co_await ShopExchangeItemBuyRequest().Post(
                      {.exchangeId = line.shopId, .exchangeItemId = line.shopMasterId, .quantity = number}))
                     .ok;
        else
            ok = (co_await ShopItemBuyRequest().Post({.shopItemId = line.shopMasterId, .number = number})).ok;
        if (!ok)
            co_return;

        ReloadShopItems(false);
        co_await ShopItemConfirmPopup::ShowBought(line, number, goodsBefore, costBefore);
    }

    Task<> ShowConvertPopup()
    {
        // Takes the medals out of the context, so a page created again from the same context
        // doesn't tell them twice.
        const auto medals = std::exchange(GetSceneContext<ShopItemSceneContext>().convert_medal, {});
        // The popups wait for the transition to finish; the token ends the wait if the page is
        // destroyed first.
        co_await Until([] { return !YarboUiChangeSceneManager::Instance()->IsSceneChanging(); }, DestroyToken());
        // The inner await opens the popup and the outer one waits until it has closed, so several
        // medals are told one after another instead of on top of each other.
        for (const ConvertMedalModel& medal : medals)
            co_await (co_await OpenPopup<ConvertMedalPopup>(medal))->WaitForCloseComplete();
    }

    std::vector<ShopItemIconUnit::Data> _consumeItemList;
    ShopItemIconUnit::Data _currentCostItem;
};
COMPONENT(ShopItemLayoutSceneController, OnClickLeftArrow, OnClickRightArrow, OnClickLaw, OnClickStone)

/*
 * Provides the ways of recovering stamina that StaminaRecoveryContentPopup can host: a purchase
 * with currency, the held recovery items, and the shop. SetData activates the node of the chosen
 * content, awaits its Init and then lets it set the footer; OnClickPositive passes the click on to
 * OnClickOK. The currency content buys at once and reports the result in StaminaRecoveredPopup,
 * while the item content fills a list. Both redraw themselves when the user data they subscribe to
 * changes.
 */
#include "shop/stamina/StaminaRecoveryContents.h"

#include "api/endpoints/ShopItemRequests.h"
#include "api/endpoints/StaminaRequests.h"
#include "api/userdata/UserCurrency.h"
#include "api/userdata/UserInfo.h"
#include "api/userdata/UserRecovery.h"
#include "controls/list/ScrollRectView.h"
#include "controls/text/BaseText.h"
#include "core/corelib/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Wait.h"
#include "masterdata/tables/Constant.h"
#include "masterdata/tables/Message.h"
#include "masterdata/tables/Recovery.h"
#include "masterdata/tables/ShopStamina.h"
#include "masterdata/tables/Stamina.h"
#include "shell/contexts/ShopContexts.h"
#include "shell/page/OpenPage.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shop/ShopCommon.h"
#include "shop/stamina/StaminaRecoveryTopItemCell.h"

using StringUtil::IntToAmountString;

class StaminaRecoveredPopup : public BasePopup
{
public:
    static inline const LayoutOf<StaminaRecoveredPopup> LAYOUT{
        "common/prefabs/popup/staminarecovery/staminarrecoveredpopup_prefab"};

    Ptr<BaseText> _description, _staminaName, _before, _after;
    FIELDS(BasePopup, _description, _staminaName, _before, _after)

    void SetData(StaminaType staminaType, int beforeNum, int afterNum)
    {
        const std::string& name = Master<StaminaMasterAccessor>().Require(std::to_underlying(staminaType)).name;
        SetTitle(Message(Msg::STAMINA_RECOVERY_TITLE, name));
        _description->SetText(Message(Msg::STAMINA_RECOVERED, name));
        _staminaName->SetText(name);
        _before->SetText(IntToAmountString(beforeNum));
        _after->SetText(IntToAmountString(afterNum));
    }
};
COMPONENT(StaminaRecoveredPopup)

/// A fixed amount for a fixed price.
class StaminaRecoveryTopCurrencyContent : public BaseStaminaRecoveryTopContent
{
public:
    Ptr<BaseText> _description, _staminaName, _before, _after, _held, _afterPayment, _caution;
    FIELDS(Component, _description, _staminaName, _before, _after, _held, _afterPayment, _caution)

    Task<> Init(StaminaType staminaType) override
    {
        const DTOStamina* stamina = Master<StaminaMasterAccessor>().Find(std::to_underlying(staminaType));
        const DTOShopStamina* offer = Master<ShopStaminaMasterAccessor>().Find(std::to_underlying(staminaType));
        if (!stamina || !offer)
            return {};
        _type = staminaType;
        _targetStamina = *stamina;
        _targetShopStamina = *offer;
        _staminaName->SetText(staminaType == StaminaType::STAMINA ? "STAMINA" : "BP");
        Keep(ServerObverver::UserCurrency::Currency.Subscribe([this](const auto&) { UpdateContent(); }));
        Keep(Store<UserInfo>().userInfoObservable.Subscribe([this](const auto&) { UpdateContent(); }));
        return {};
    }

    void UpdateContent() override
    {
        const std::string& currency = Shop::CurrencyName();
        const int held = Store<UserCurrency>().GetTotalCurrency();
        // With 50 held and a price of 10 the purchase is possible and 40 remain; with 5 held it is
        // not, and the balance comes out as -5.
        _canPurchase = held >= _targetShopStamina.price;
        _description->SetText(fmt::format("{}個の{}を消費して{}を回復しますか？", _targetShopStamina.price, currency,
                                          _targetStamina.name));
        _before->SetText(IntToAmountString(Current()));
        _after->SetText(IntToAmountString(Current() + _targetShopStamina.effect));
        _held->SetText(IntToAmountString(held));
        _afterPayment->SetText(IntToAmountString(held - _targetShopStamina.price));
        // The limit comes before the shortage: over it no positive button is offered, so the
        // question about moving to the shop would have no answer.
        if (IsOverLimit())
            _caution->SetText(
                fmt::format("{}が{}以上に回復してしまうため、回復できません", _targetStamina.name, Maximum()));
        else
            _caution->SetText(_canPurchase ? ""
                                           : fmt::format("{0}が不足しています。{0}ショップに移動しますか？", currency));
        // _popup is null until SetFooterButton has run once, and updates can come before that.
        // Afterwards each update checks the footer again, since the stamina count may have moved
        // past the limit.
        if (_popup)
            SetFooterButton(*_popup);
    }

    // Reduces the footer to the negative button when the recovery would pass the maximum or has no
    // effect; otherwise the popup's buttons stay as they are.
    void SetFooterButton(BasePopup& popup) override
    {
        _popup = &popup;
        if (IsOverLimit() || _targetShopStamina.effect == 0)
            BaseStaminaRecoveryTopContent::SetFooterButton(popup);
    }

    Task<> OnClickOK() override
    {
        if (!_canPurchase)
        {
            const bool isMyPage = YarboUiChangeSceneManager::Instance()->GetCurrentSceneName() ==
                                  YarboLayoutPathConfig::LayoutSceneName::MYPAGE;
            YarboUiPopupManager::Instance()->CloseAll();
            co_return OpenPage(ShopCurrencySceneContext{}, {.add = !isMyPage});
        }
        // Current reads live data, so the old count is taken before the request. From 20 with an
        // effect of 30 the popup shows 20 and, once the user data is updated, 50.
        const int before = Current();
        if ((co_await ShopStaminaBuyRequest().Post({.shopStaminaId = _targetStamina.id})).ok)
            co_await OpenPopup<StaminaRecoveredPopup>(_type, before, Current());
    }

private:
    int Current() const { return Store<UserInfo>().GetStaminaCount(_type); }
    int Maximum() const { return Master<ConstantMasterAccessor>().GetStaminaMaxCount(_type); }
    // Reaching the maximum is allowed, passing it is not: with a maximum of 100 and an effect of
    // 20, a count of 80 is accepted and 81 is over the limit.
    bool IsOverLimit() const { return Maximum() < Current() + _targetShopStamina.effect; }

    StaminaType _type = StaminaType::STAMINA;
    DTOStamina _targetStamina;
    DTOShopStamina _targetShopStamina;
    Ptr<BasePopup> _popup;
    bool _canPurchase = false;
};
COMPONENT(StaminaRecoveryTopCurrencyContent)

/// The recovery items that the player holds.
class StaminaRecoveryTopItemContent : public BaseStaminaRecoveryTopContent
{
public:
    Ptr<ScrollRectView> _list;
    FIELDS(Component, _list)

    Task<> Init(StaminaType staminaType) override
    {
        _type = staminaType;
        UpdateContent();
        Keep(Store<UserRecovery>().Changed.Subscribe([this] { UpdateSoon().Forget(); }));
        return {};
    }

    void UpdateContent() override
    {
        std::vector<RecoveryWay> ways;
        // Records with a count of 0, without a master row or for another stamina type are left
        // out.
        for (const auto& [id, count] : Store<UserRecovery>().All())
            if (const DTORecovery* row = Master<RecoveryMasterAccessor>().Find(id);
                row && count > 0 && row->staminaId == std::to_underlying(_type))
                ways.push_back({id});
        _list->SetItems(std::move(ways));
    }

private:
    /// Once for all changes of a frame.
    Task<> UpdateSoon()
    {
        // The first change sets the flag and waits; further changes see it set and leave, so three
        // changes in one frame build the list once. The flag is cleared before the rebuild, so a
        // change during it is not lost.
        if (std::exchange(_isStale, true))
            co_return;
        co_await NextFrame(DestroyToken());
        _isStale = false;
        UpdateContent();
    }

    StaminaType _type = StaminaType::STAMINA;
    bool _isStale = false;
};
COMPONENT(StaminaRecoveryTopItemContent)

/// Fetches the shop's counts for what its layout shows.
class StaminaRecoveryTopShopContent : public BaseStaminaRecoveryTopContent
{
public:
    Task<> Init(StaminaType) override
    {
        // Init is awaited by SetData, so the 15 frames also delay the footer. A failed request
        // skips them.
        if ((co_await ShopItemInfoRequest().Post({})).ok)
            co_await Frames(15, DestroyToken());
    }

    void OnClickNotice() { Shop::ShowLaw(); }
};
COMPONENT(StaminaRecoveryTopShopContent, OnClickNotice)

void BaseStaminaRecoveryTopContent::SetFooterButton(BasePopup& popup)
{
    popup.SetButtonType(std::to_underlying(BasePopup::PopupButtonType::NAGATIVE_BUTTON));
}

COMPONENT(StaminaRecoveryContentPopup)

Task<> StaminaRecoveryContentPopup::SetData(Content content, StaminaType staminaType)
{
    const Ptr<Node> node = content == Content::Currency ? _currency : content == Content::Item ? _item : _shop;
    node->SetActive(true);
    _content = node->Get<BaseStaminaRecoveryTopContent>();
    // Init must finish first, because the currency content's SetFooterButton reads the offer that
    // Init stores.
    co_await _content->Init(staminaType);
    _content->SetFooterButton(*this);
}

Task<> StaminaRecoveryContentPopup::OnClickPositive()
{
    // Not awaited, so the click is done while the request and the result popup still run.
    _content->OnClickOK().Forget();
    return {};
}

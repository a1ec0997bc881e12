/*
 * Lets the player recover stamina with the premium currency or with recovery items, in three
 * steps. StaminaRecoveryTopPopup lists one RecoveryWay for each choice, a click on its cell opens
 * StaminaRecoveryItemUsePopup, and that posts the request for the chosen quantity. RecoveryWay
 * gives both kinds the same effect, price, holding and maximum, so the popups can reckon with
 * either. Amounts are read from the user data at each call, and subscriptions redraw what is shown
 * when that data changes.
 */
#include "api/endpoints/StaminaRequests.h"
#include "api/userdata/UserCurrency.h"
#include "api/userdata/UserInfo.h"
#include "api/userdata/UserRecovery.h"
#include "controls/button/BaseButton.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/input/SelectionInputNumberUnit.h"
#include "controls/list/ScrollRectView.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/tables/Constant.h"
#include "masterdata/tables/Message.h"
#include "masterdata/tables/Recovery.h"
#include "masterdata/tables/ShopStamina.h"
#include "masterdata/tables/Stamina.h"
#include "popup/text/CommerceLawPopup.h"
#include "shell/header/HeaderUserInfo.h"
#include "shell/tooltip/PopBarTooltip.h"
#include "shop/ShopCommon.h"
#include "shop/stamina/StaminaRecoveryTopItemCell.h"

namespace
{

int CurrentStamina()
{
    return Store<UserInfo>().GetStaminaCount(StaminaType::STAMINA);
}

const DTOStamina& StaminaRow()
{
    return Master<StaminaMasterAccessor>().Require(std::to_underlying(StaminaType::STAMINA));
}

} // namespace

int RecoveryWay::Effect() const
{
    return IsCurrency() ? Master<ShopStaminaMasterAccessor>().GetStamina().effect
                        : Master<RecoveryMasterAccessor>().Require(recoveryId).effect;
}

// One use of an item costs one item, so that Held() / Price() counts the possible uses of both
// kinds.
int RecoveryWay::Price() const
{
    return IsCurrency() ? Master<ShopStaminaMasterAccessor>().GetStamina().price : 1;
}

int RecoveryWay::Held() const
{
    return IsCurrency() ? Store<UserCurrency>().GetTotalCurrency() : Store<UserRecovery>().GetCount(recoveryId);
}

// How many uses both the holding and the stamina limit allow, rounded down. Holding 350 at a price
// of 100 allows 3, and from 150 to an upperLimit of 200 an effect of 20 fits 2 times, so the
// result is 2. Above the limit it can be negative, so callers must test for more than 0.
int RecoveryWay::MaxCount() const
{
    // Both values are divisors below, so a zero must leave first.
    if (Effect() == 0 || Price() == 0)
        return 0;
    return std::min(Held() / Price(), (StaminaRow().upperLimit - CurrentStamina()) / Effect());
}

/// What the band shows after a recovery.
class StaminaConsumeItem : public Component
{
public:
    static inline const LayoutOf<StaminaConsumeItem> LAYOUT{
        "common/prefabs/popup/staminarecovery/staminaconsumeitem_prefab"};

    Ptr<BaseText> _before, _after;
    FIELDS(Component, _before, _after)

    void SetData(int before, int after)
    {
        _before->SetText(before);
        _after->SetText(after);
    }
};
COMPONENT(StaminaConsumeItem)

/// Asks how often to use one way, and uses it.
class StaminaRecoveryItemUsePopup : public BasePopup
{
public:
    static inline const LayoutOf<StaminaRecoveryItemUsePopup> LAYOUT{
        "common/prefabs/popup/staminarecovery/staminarecoveryitemusepopup_prefab"};

    Ptr<StaminaRecoveryTopItemCell> _cell;
    Ptr<BaseText> _before, _after, _number;
    Ptr<SelectionInputNumberUnit> _quantity;
    FIELDS(BasePopup, _cell, _before, _after, _number, _quantity)

    void SetData(RecoveryWay way)
    {
        _way = way;
        SetTitle(Message(Msg::STAMINA_RECOVERY_TITLE, StaminaRow().name));
        UpdateCount();
        Keep(_quantity->CurrentNumber().Subscribe([this](int) { ShowOutcome(); }));
        Keep(Store<UserInfo>().StaminaCount.SubscribeToChanges([this](int) { ShowOutcome(); }));
        // What is held decides the quantity's range and the positive button, so an item way also
        // follows changes of the items.
        if (!way.IsCurrency())
            Keep(Store<UserRecovery>().Changed.Subscribe([this] { UpdateCount(); }));
    }

    Task<> OnClickPositive() override
    {
        // Taken before the request, which changes the stamina count; the band needs the old value
        // beside the new one.
        const int before = CurrentStamina();
        const int quantity = _quantity->GetNumber();
        const int staminaId = Master<ShopStaminaMasterAccessor>().GetStamina().staminaId;
        const auto answer = co_await (
            _way.IsCurrency() ? RecoveryUseCurrencyRequest().Post({.shopStaminaId = staminaId, .quantity = quantity})
                              : RecoveryUseItemRequest().Post({.recoveryId = _way.recoveryId, .quantity = quantity}));
        if (!answer.ok)
            co_return;
        Close(true);
        PopBarTooltip::ShowBarTooltip(StaminaConsumeItem::LAYOUT, before, CurrentStamina()).Forget();
    }

    void OnClickLaw() { Shop::ShowLaw(); }

private:
    void UpdateCount()
    {
        const int maxCount = _way.MaxCount();
        _cell->UpdateContent(_way);
        // With nothing possible the input is disabled but still gets a range up to 1, and the
        // footer keeps only its negative button. A maxCount of 3 gives a range up to 3 and both
        // buttons.
        _quantity->SetEnable(maxCount > 0);
        _quantity->SetNumber(1, std::max(maxCount, 1));
        SetButtonType(std::to_underlying(PopupButtonType::NAGATIVE_BUTTON) |
                      (maxCount > 0 ? std::to_underlying(PopupButtonType::POSITIVE_BUTTON) : 0));
    }

    void ShowOutcome()
    {
        // Widened so that the products are formed in 64 bits. With a count of 50, an effect of 20
        // and a price of 100, a quantity of 3 shows 110 afterwards and a cost of 300.
        const std::int64_t quantity = _quantity->GetNumber();
        _before->SetText(CurrentStamina());
        _after->SetText(CurrentStamina() + quantity * _way.Effect());
        _number->SetText(quantity * _way.Price());
    }

    RecoveryWay _way;
};
COMPONENT(StaminaRecoveryItemUsePopup, OnClickLaw)

COMPONENT(StaminaRecoveryTopItemCell, OnClick, OnClickDisable)

void StaminaRecoveryTopItemCell::UpdateContent(const RecoveryWay& way)
{
    if (way.IsCurrency())
    {
        _nameText->SetText(Shop::CurrencyName());
        _descriptionText->SetText(Message(Msg::STAMINA_RECOVERY_BY_CURRENCY, way.Price(), way.Effect()));
        _icon->SetData(Constants::RewardType::CURRENCY, Shop::premiumCurrencyId).Forget();
    }
    else
    {
        _nameText->SetText(Master<RecoveryMasterAccessor>().Require(way.recoveryId).name);
        _descriptionText->SetText(Message(Msg::STAMINA_RECOVERY_BY_ITEM, way.Effect()));
        _icon->SetData(Constants::RewardType::RECOVERY, way.recoveryId).Forget();
    }
    // The currency cell stays enabled with nothing held; MaxCount is then at most 0 and the use
    // popup offers no positive button. An item must be held.
    const bool isAvailable = way.IsCurrency() || way.Held() > 0;
    _countText->SetText(way.Held());
    _icon->SetGrayMaskEnabled(!isAvailable);
    _button->SetEnable(isAvailable);
}

void StaminaRecoveryTopItemCell::OnClick()
{
    // Tests a single use against the constant table's maximum, whereas MaxCount uses the row's
    // upperLimit. With a maximum of 200 and an effect of 20, a count of 180 opens the popup and
    // 185 only brings the message.
    const int maximum = Master<ConstantMasterAccessor>().GetStaminaMaxCount(StaminaType::STAMINA);
    if (CurrentStamina() + GetItem().Effect() > maximum)
        Shop::Tell(Message(Msg::STAMINA_RECOVERY_OVER_LIMIT, maximum));
    else
        OpenPopup<StaminaRecoveryItemUsePopup>(GetItem()).Forget();
}

void StaminaRecoveryTopItemCell::OnClickDisable()
{
    Shop::Tell(Message(Msg::STAMINA_RECOVERY_NO_ITEM));
}

/// Lists the premium currency and every recovery item.
class StaminaRecoveryTopPopup : public BasePopup
{
public:
    static inline const LayoutOf<StaminaRecoveryTopPopup> LAYOUT{
        "common/prefabs/popup/staminarecovery/staminarecoverytoppopup_prefab"};

    Ptr<ScrollRectView> _list;
    FIELDS(BasePopup, _list)

    /// The list is the same for every kind.
    static Task<> ShowStaminaRecoveryPopup(StaminaType) { co_await Ask<StaminaRecoveryTopPopup>(); }

    Task<> OnCreate() override
    {
        Keep(ServerObverver::UserCurrency::Currency.Subscribe([this](const auto&) { Refresh(); }));
        Keep(Store<UserRecovery>().Changed.Subscribe([this] { Refresh(); }));
        return {};
    }

    void OnClickCommerceLaw() { CommerceLawPopup::ShowCommerceLawPopup("").Forget(); }

private:
    void Refresh()
    {
        // The one default way stands for the currency and so comes first. Items follow even when
        // none are held, as the cell greys those out.
        std::vector<RecoveryWay> ways(1);
        for (const DTORecovery& item : Master<RecoveryMasterAccessor>().All())
            ways.push_back({item.id});
        _list->SetItems(std::move(ways), false);
    }
};
COMPONENT(StaminaRecoveryTopPopup, OnClickCommerceLaw)
FILL_DOOR(showStaminaRecoveryPopup, &StaminaRecoveryTopPopup::ShowStaminaRecoveryPopup)

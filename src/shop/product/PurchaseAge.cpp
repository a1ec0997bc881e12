/*
 * Finds out how old the player is and tells what he may spend. EnterPurchaseAge opens the top
 * popup, which lends its month to the picker and the confirmation and sends it to the server once
 * both are done. Its closing with true is the answer that the caller waits for. The other popups
 * explain the limits, and SpendingLimitText words a limit wherever one is shown.
 */
#include "shop/product/PurchaseAge.h"

#include "api/endpoints/ShopProductRequests.h"
#include "controls/text/BaseText.h"
#include "core/corelib/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Constant.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Birthday.h"
#include "masterdata/tables/Message.h"
#include "shop/product/PurchaseAgeInputPopup.h"

using Month = DatePickSelectYMPopup::Month;

COMPONENT(PurchaseAgeInputPopup)

Task<std::optional<Month>> PurchaseAgeInputPopup::ShowPurchaseAgeInputPopup(int year, int month)
{
    return Ask<PurchaseAgeInputPopup>(year, month);
}

class PurchaseAgeConfirmPopup : public BasePopup
{
public:
    static inline const LayoutOf<PurchaseAgeConfirmPopup> LAYOUT{LayoutPopupName::PURCHASE_AGE_CONFIRM_POPUP};

    Ptr<BaseText> _yearTxt, _ageTxt, _limit;
    FIELDS(BasePopup, _yearTxt, _ageTxt, _limit)

    void SetData(Month birth)
    {
        // Worked out from the month just chosen, not from the stored birthday, as nothing is
        // registered yet. The player sees the age and the limit that follow from his choice before
        // he agrees.
        const int age = BirthdayMasterAccessor::GetAge(birth.year, birth.month);
        _yearTxt->SetText(fmt::format("{}年{}月生まれ", birth.year, birth.month));
        _ageTxt->SetText(fmt::format("満{}歳", age));
        _limit->SetText(SpendingLimitText(age));
    }
};
COMPONENT(PurchaseAgeConfirmPopup)

/// Stays open under the picker and the confirmation, until the server has the month.
class PurchaseAgeTopPopup : public BasePopup
{
public:
    static inline const LayoutOf<PurchaseAgeTopPopup> LAYOUT{LayoutPopupName::PURCHASE_AGE_TOP_POPUP};

    Ptr<BaseText> _year, _month;
    FIELDS(BasePopup, _year, _month)

    void SetData(Month birth)
    {
        // The month that counts is kept here; the two texts merely show it. OnClick comes through
        // here as well, so a new choice changes both together.
        _birth = birth;
        _year->SetText(birth.year);
        _month->SetText(birth.month);
    }

    Task<> OnClick()
    {
        // The picker opens on the month now shown. Leaving it without a choice keeps that month.
        if (const auto picked = co_await DatePickSelectYMPopup::ShowDatePickYMPopup(_birth.year, _birth.month))
            SetData(*picked);
    }

    // Does not call the base version, and leaves the closing to Register. So a no to the
    // confirmation or a failed request finds this popup still open, and the player can try again.
    Task<> OnClickPositive() override
    {
        Register().Forget();
        return {};
    }

private:
    Task<> Register()
    {
        if (!co_await Ask<PurchaseAgeConfirmPopup>(_birth))
            co_return;
        // The server wants a day, so the last of the month is sent: the first of the next month,
        // less one day. For December 1990 that is 1990 + 1 and 12 % 12 + 1, so 1991-01-01 becomes
        // 1990-12-31. For January it is 1990-02-01, which becomes 1990-01-31.
        const DateTime lastDay = DateTime(_birth.year + _birth.month / 12, _birth.month % 12 + 1, 1).AddDays(-1);
        if ((co_await UserPurchaseAgeRegisterRequest().Post({.birthday = lastDay.Format("yyyy-MM-dd")})).ok)
            Close(true);
    }

    Month _birth;
};
COMPONENT(PurchaseAgeTopPopup, OnClick)

class ProductUserAgeAttentionPopup : public BasePopup
{
public:
    static inline const LayoutOf<ProductUserAgeAttentionPopup> LAYOUT{
        LayoutPopupName::PURCHASE_USER_AGE_ATTENTION_POPUP};
};
COMPONENT(ProductUserAgeAttentionPopup)

class ProductCurrencyLimitPopup : public BasePopup
{
public:
    static inline const LayoutOf<ProductCurrencyLimitPopup> LAYOUT{LayoutPopupName::SHOP_CURRENCY_LIMIT_POPUP};

    Ptr<BaseText> _ageLimit_1, _ageLimit_2, _age_group_1, _age_group_2;
    FIELDS(BasePopup, _ageLimit_1, _ageLimit_2, _age_group_1, _age_group_2)

    void SetData()
    {
        // The limits are looked up by an age from each group: one year below the first bound, and
        // the bound itself. Were it 16, the ages would be 15 and 16.
        const int first = Constant::USER_AGE_GROUP_1();
        _age_group_1->SetText(fmt::format("{}歳未満", first));
        _age_group_2->SetText(fmt::format("{}歳以上 {}歳未満", first, Constant::USER_AGE_GROUP_2()));
        _ageLimit_1->SetText(SpendingLimitText(first - 1));
        _ageLimit_2->SetText(SpendingLimitText(first));
    }
};
COMPONENT(ProductCurrencyLimitPopup)

bool HasPurchaseBirthday()
{
    return !Store<UserBirthday>().GetUserBirthday().birthday.empty();
}

Task<bool> EnterPurchaseAge()
{
    // A player whose birthday is known passes without a popup, so callers need not check first.
    if (HasPurchaseBirthday())
        co_return true;
    // January 1990 is just where the popup starts.
    co_return co_await Ask<PurchaseAgeTopPopup>(Month{1990, 1});
}

std::string SpendingLimitText(int age)
{
    // A limit below 1 means that there is none, and is worded so instead of as an amount of 0.
    const int limit = Master<BirthdayMasterAccessor>().GetLimitMound(age);
    return limit < 1 ? Message(Msg::COMMON_TXT_NO_UPLIMIT)
                     : Message(Msg::COMMON_TXT_PURCHASE_LIMIT, StringUtil::IntToAmountString(limit));
}

Task<bool> AskAgeAttention()
{
    return Ask<ProductUserAgeAttentionPopup>();
}

Task<> ShowSpendingLimits()
{
    co_await OpenPopup<ProductCurrencyLimitPopup>();
}

/*
 * Confirms a draw: shows what it gives and what it costs, then runs the routine it was given.
 * SetData presents either the chosen card or the bonus, and either the ticket or the currency; the
 * currency branch also decides whether the player can pay. That one flag sets both the label of
 * the positive button and what a press on it does, so the two agree. The popup closes on a draw
 * that succeeded and stays open after one that failed.
 */
#include "gacha/draw/GachaDrawPopup.h"

#include "api/userdata/UserCard.h"
#include "api/userdata/UserCurrency.h"
#include "api/userdata/UserInfo.h"
#include "api/userdata/UserTicket.h"
#include "controls/button/BaseTextButton.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/tutorial/TutorialFocusTarget.h"
#include "core/util/StringUtil.h"
#include "gacha/rules/GachaOdds.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Gacha.h"
#include "popup/text/CommerceLawPopup.h"
#include "rules/TutorialManager.h"
#include "shell/header/HeaderMoney.h"
#include "shell/popup/RootPopup.h"

COMPONENT(GachaDrawPopup, OnClickCommerceLaw)

using Tint = BaseText::FontColorType;

namespace
{
constexpr int highestEvolve = 3;
}

void GachaDrawPopup::Change::Show(int from, int to) const
{
    // Nothing in this class switches a row off, so rows that do not apply rely on being inactive
    // in the layout.
    row->SetActive(true);
    before->SetText(StringUtil::ToPriceFormat(from));
    after->SetText(StringUtil::ToPriceFormat(to));
}

Task<> GachaDrawPopup::ShowGachaDrawPopup(GachaDetail detail, GachaDraw::Routine callBackConfirm, Msg::Id titleMessage)
{
    co_await Ask<GachaDrawPopup>(detail, callBackConfirm, titleMessage);
}

void GachaDrawPopup::SetData(const GachaDetail& detail, GachaDraw::Routine callBackConfirm, Msg::Id titleMessage)
{
    _gacha = detail;
    _callBackConfirm = callBackConfirm;
    _titleMessage->SetText(Message(titleMessage));
    _gachaIntro->SetText(detail.name);
    _times->SetText(Message(Msg::COMMON_LABEL_DRAW_COUNT, detail.times));

    if (detail.IsChoiceType())
        ShowChoice();
    else
        ShowBonus();
    if (detail.UseTicket())
        ShowTicket();
    else
        ShowCurrency();
    _notice4->SetActive(Store<UserInfo>().IsNotCompleteTutorial());
    // Must follow ShowCurrency, which sets the flag that GotoProductShop reads. A ticket draw
    // leaves the flag false and so gets the ordinary yes.
    SetPopupButtonName(Message(Msg::COMMON_LABEL_NO),
                       Message(GotoProductShop() ? Msg::SHOP_GO_TO_PRODUCT : Msg::COMMON_LABEL_YES));
}

Task<> GachaDrawPopup::OnCreate()
{
    if (!TutorialManager::IsTutorialCleared(TutorialDefine::GACHA))
        TutorialFocusTarget::Mark(rootPopup->_positiveButton->GetNode(), TutorialDefine::GACHA_FIRST_DRAW_CONFIRM);
    return {};
}

void GachaDrawPopup::ShowChoice()
{
    // Expects selectedOddRewardId to name a row of this bundle; the choice list takes it from the
    // rows of the same bundle.
    const int cardId = GachaOdds::MasterIdOf(
        *Master<GachaOddsRewardMasterAccessor>().Find(_gacha.bundleId, _gacha.selectedOddRewardId));
    _card->GetNode().SetActive(true);
    _card
        ->SetData({.cardId = cardId,
                   .imageId = CardUtil::GetFirstImageId(cardId),
                   .isShowExceed = false,
                   .isShowBottomLabel = false})
        .Forget();
    const auto held = Store<UserCard>().GetCardByCardId(cardId);
    _notice2->SetActive(true);
    // A card that is not held gives no notice, nor does one held at evolve 2; at 3 it appears.
    _notice3->SetActive(held && held->evolve == highestEvolve);
}

void GachaDrawPopup::ShowBonus()
{
    _bonusRoot->SetActive(true);
    _bonus->SetActive(_gacha.type != "Premium");
    const auto rewards = DataConvertUtil::RewardList(_gacha.rewards).rewardList;
    _bonusNone->SetActive(rewards.empty());
    // Stops at the shorter of the two lists: five rewards and three icons show the first three,
    // two rewards leave the third icon as the layout has it.
    for (std::size_t i = 0; i < std::min(rewards.size(), _bonuses.size()); ++i)
    {
        _bonuses[i]->GetNode().SetActive(true);
        _bonuses[i]->SetData(rewards[i].rewardType, rewards[i].masterId, rewards[i].number).Forget();
    }
}

void GachaDrawPopup::ShowTicket()
{
    const int held = Store<UserTicket>().GetUserTicketCount(_gacha.ticketId);
    SpriteLoader::reward.LoadTicketImage(_gacha.ticketId, _payIcon).Forget();
    // Counts one ticket per draw, whatever the number of times: 5 held shows 5 and 4.
    _ticket.Show(held, held - 1);
}

void GachaDrawPopup::ShowCurrency()
{
    const int paid = Store<UserCurrency>().GetPaidCurrency();
    const int free = Store<UserCurrency>().GetFreeCurrency();
    const GachaRules::Payment left = GachaRules::Pay(_gacha, paid, free);
    _notEnoughCurrency = !left.IsEnough();

    SpriteLoader::reward.LoadCurrencyImage(_payIcon).Forget();
    _paid.Show(paid, left.paid);
    _paid.after->SetFontColor(left.IsEnough() ? Tint::purple1 : Tint::red2);
    (_gacha.isPaid ? _notice1_2 : _notice1_1)->SetActive(left.total < 0);
    // A paid gacha shows just the paid row; the total and free rows below do not apply to it.
    if (_gacha.isPaid)
        return;

    _notice1->SetActive(Store<UserInfo>().IsCompleteTutorial());
    _total.Show(paid + free, left.total);
    if (left.total < 0)
        _total.after->SetFontColor(Tint::red2);
    // With a price of 300, no free currency gives black, 300 or more gives purple, and 120 leaves
    // the label's own colour.
    _free.Show(free, left.free);
    if (free == 0)
        _free.after->SetFontColor(Tint::black1);
    else if (free >= _gacha.price)
        _free.after->SetFontColor(Tint::purple1);
}

Task<> GachaDrawPopup::OnClickPositive()
{
    if (GotoProductShop())
    {
        // The shop opens once the closing has finished, so the two popups do not overlap.
        Close(true);
        co_await WaitForCloseComplete();
        co_await showShopProductPopup();
    }
    else if (co_await _callBackConfirm(_gacha))
        Close(true);
}

Task<> GachaDrawPopup::OnClickCommerceLaw()
{
    const DTOGacha& gacha = Master<GachaMasterAccessor>().Require(_gacha.gachaId);
    co_await CommerceLawPopup::ShowCommerceLawPopup(DateUtil::GetTermStringFormat(
        gacha.startAt, GachaRules::CloseAt(gacha).Format(), "yyyy年MM月dd日", gacha.isTermHidden == 1));
}

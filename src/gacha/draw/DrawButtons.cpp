/*
 * Fills the gacha panel's draw buttons and ticket counters from a GachaDetail and the player's own
 * counts, and routes their clicks. A draw button keeps the detail, works out its limits from it,
 * and turns visible after its face has loaded the price and step pictures. A click hands the kept
 * detail to the confirmation popup, while a ticket button passes it to its owner's callback, so
 * Initialize has to come before any click.
 */
#include "gacha/draw/DrawButtons.h"

#include "api/userdata/UserGachaCount.h"
#include "api/userdata/UserTicket.h"
#include "controls/sprites/SpriteLoader.h"
#include "core/util/Look.h"
#include "core/util/StringUtil.h"
#include "engine/view/ui/CanvasGroup.h"
#include "gacha/draw/GachaDrawPopup.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Gacha.h"
#include "masterdata/tables/GachaSelectiongroup.h"
#include "shell/tooltip/YarboTooltipManager.h"

COMPONENT(GachaDrawFace)
COMPONENT(GachaDrawButton, OnClickGachaDraw, OnClickGachaDrawDisable)
COMPONENT(GachaDrawTicketButton, OnClickGachaDraw)
COMPONENT(GachaTicketCounts)

namespace
{
constexpr int highestStepMark = 10;
}

Task<> GachaDrawFace::Show(GachaDetail detail, bool showsRemain)
{
    // A tutorial gacha shows its own price even where UseTicket() holds. With a ticket the price
    // reads 1 and the paid label stays hidden.
    const bool usesTicket = !detail.IsTutorialType() && detail.UseTicket();
    _price->SetText(StringUtil::ToPriceFormat(usesTicket ? 1 : detail.price));
    _paidLabel->SetActive(detail.isPaid && !usesTicket);
    // A step below 1 is required so that balloon and step mark never appear together: with a limit
    // of 3, step 0 shows the balloon, step 4 the mark, and step 11 neither.
    _remainBalloon->SetActive(showsRemain && detail.numberLimit > 0 && detail.step < 1);
    _remainBalloonText->SetText(Message(Msg::GACHA_DRAWS_LEFT, detail.DrawableCount()));

    const bool showsStep = detail.step >= 1 && detail.step <= highestStepMark;
    _stepObject->SetActive(showsStep);
    _stepDescObject->SetActive(showsStep && !detail.description.empty());
    if (showsStep)
    {
        _stepDescText->SetText(detail.description);
        co_await SpriteLoader::gacha.LoadStepGachaImage(detail.step, _stepValue);
    }

    if (!usesTicket)
        co_await SpriteLoader::reward.LoadCurrencyImage(_icon);
    else
        co_await SpriteLoader::reward.LoadTicketImage(
            GachaRules::IsTicketGacha(detail.type) ? detail.ticketId : GachaRules::DisplayTicketId(detail.times),
            _icon);
}

Task<> GachaDrawButton::Initialize(GachaDetail detail)
{
    _gachaDetail = detail;
    _canvasGroup->SetAlpha(0);
    _drawNum->SetText(Message(Msg::GACHA_DRAW_COUNT, detail.times));
    ShowLimits();

    const auto bonus = DataConvertUtil::FirstRewardData(detail.rewards);
    _balloonBonus->SetActive(bonus && bonus->number > 0);
    if (bonus)
    {
        _balloonBonusCount->SetText(Message(Msg::GACHA_BONUS_COUNT, bonus->number));
        co_await SpriteLoader::reward.LoadIconUnitImage(*bonus, _balloonBonusImage);
    }
    co_await _face->Show(detail, !detail.isDaily);
    _canvasGroup->SetAlpha(1);
}

void GachaDrawButton::ShowLimits()
{
    const GachaDetail& detail = _gachaDetail;
    const bool isLimited = detail.numberLimit > 0;
    _limitBalloon->SetActive(isLimited && detail.isDaily && !detail.IsTutorialType());
    _balloonText->SetText(Message(Msg::GACHA_DAILY_LIMIT, detail.numberLimit));

    // With a limit, the button is used up once DrawableCount() falls below 1. Without one, only a
    // tutorial gacha can be used up, by a single earlier draw.
    const bool isUsedUp = isLimited ? detail.DrawableCount() < 1
                                    : detail.IsTutorialType() &&
                                          Store<UserGachaCount>().GetUserGachaDrawCount(detail.gachaId, detail.detailId,
                                                                                        detail.isDaily) > 0;
    const bool isEnabled = !isUsedUp && !GachaRules::LacksSelection(detail.gachaId);
    _drawLimit->SetActive(!isEnabled);
    _drawNum->GetNode().SetActive(isEnabled);
    // Being used up is told before a lacking selection, since selecting would not bring back a
    // draw.
    if (isUsedUp)
        _drawLimitText->SetText(Message(detail.isDaily ? Msg::GACHA_DAILY_LIMIT_REACHED : Msg::GACHA_LIMIT_REACHED));
    else if (!isEnabled)
        _drawLimitText->SetText(Message(Master<GachaSelectiongroupMasterAccessor>().IsGroup(detail.gachaId)
                                            ? Msg::GACHA_SELECTION_GROUP_NOT_SELECTED
                                            : Msg::GACHA_SELECTION_MEMBER_NOT_SELECTED));

    _button->SetEnable(isEnabled);
    if (!isEnabled)
        for (const auto& text : _faceTexts)
            text->SetFontColor(Look::Quiet);
}

Task<> GachaDrawButton::OnClickGachaDraw()
{
    return GachaDrawPopup::ShowGachaDrawPopup(_gachaDetail, _gachaDetail.IsTutorialType()
                                                                ? GachaDraw::ConfirmTutorialGachaDraw
                                                                : GachaDraw::ConfirmGachaDraw);
}

// A button may also be disabled by its limit; if no selection is lacking then, the click shows
// nothing.
void GachaDrawButton::OnClickGachaDrawDisable()
{
    TellOfLackingSelection(_gachaDetail.gachaId);
}

Task<> GachaDrawTicketButton::Initialize(GachaDetail detail, std::function<void(const GachaDetail&)> clickGachaDraw)
{
    _gachaDetail = detail;
    // Stored before the picture is awaited, so a click during loading already finds the callback.
    _clickGachaDraw = std::move(clickGachaDraw);
    _button->SetText(Message(Msg::GACHA_DRAW_BY_TICKET, detail.times));
    co_await SpriteLoader::reward.LoadTicketImage(detail.ticketId, _iconImage);
}

void GachaDrawTicketButton::OnClickGachaDraw()
{
    if (_clickGachaDraw)
        _clickGachaDraw(_gachaDetail);
}

void GachaTicketCounts::Show(int gachaId)
{
    // Hidden first, so that neither the early return below nor a counter without a ticket leaves a
    // number from an earlier gacha.
    for (const Count& count : _counts)
        count.node->SetActive(false);
    auto& gachas = Master<GachaMasterAccessor>();
    if (gachaId == 0 || GachaRules::IsTicketGacha(gachas.Require(gachaId).type))
        return;
    // A ticket goes to the counter with the same `times`; one for 5 draws finds no place among
    // counters for 1 and 10 and is passed over.
    for (const auto& ticket : gachas.GetGachaTicketInfo(gachaId))
        if (const auto count = std::ranges::find(_counts, ticket.times, &Count::times); count != _counts.end())
        {
            count->node->SetActive(true);
            count->number->SetText(Store<UserTicket>().GetUserTicketCount(ticket.ticketId));
            SpriteLoader::reward.LoadTicketImage(GachaRules::DisplayTicketId(ticket.times), count->image).Forget();
        }
}

// Returns true when a selection is lacking and the player has been told, so a caller can stop
// there. `ofMember` has no effect for a group, which has its own message.
bool TellOfLackingSelection(int gachaId, Msg::Id ofMember)
{
    if (!GachaRules::LacksSelection(gachaId))
        return false;
    const bool isGroup = Master<GachaSelectiongroupMasterAccessor>().IsGroup(gachaId);
    YarboTooltipManager::Instance()
        ->ShowPopTooltip(Message(isGroup ? Msg::GACHA_SELECT_GROUP_FIRST : ofMember))
        .Forget();
    return true;
}

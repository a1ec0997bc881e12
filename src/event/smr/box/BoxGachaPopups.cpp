/*
 * Fills the popups of the box gacha and takes the player's answers, leaving the sums to BoxGacha.
 * None of them sends a request: the page waits for the answer and acts on it. Only the setting
 * popup changes anything itself, namely the saved draw count and the user gacha's store. The box
 * list is built anew for each tab and can only be answered positively for the current box.
 */
#include "event/smr/box/BoxGachaPopups.h"

#include "api/localsave/LocalSaveEventSmr.h"
#include "api/userdata/Store.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/button/BaseButton.h"
#include "controls/button/BaseRadioGroup.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "controls/text/BaseText.h"
#include "engine/view/ui/ScrollArea.h"
#include "event/smr/RewardStockCell.h"
#include "masterdata/Cells.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventSmrGachaDrawcount.h"
#include "masterdata/tables/EventSmrGachaReward.h"
#include "masterdata/tables/EventSmrGachaSetting.h"
#include "masterdata/tables/Message.h"
#include "rules/EventUtil.h"
#include "shell/tooltip/YarboTooltipManager.h"

using BoxGacha::GachaDetail;

COMPONENT(EventGachaDrawPopup)
COMPONENT(BoxGachaUpdateConfirmPopup)
COMPONENT(EventSmrBoxGachaSettingPopup)
COMPONENT(BoxGachaDetailPopup)
COMPONENT(BoxGachaListConfirmPopup)
COMPONENT(BoxGachaResetPopup)

void EventGachaDrawPopup::SetData(const GachaDetail& gacha)
{
    const int times = BoxGacha::GetTimes(gacha);
    const int tickets = BoxGacha::GetTickets(gacha);
    _titleMessage->SetText(Message(Msg::GACHA_DRAW_CONFIRM));
    _gachaIntro->SetText(gacha.name);
    _times->SetText(Message(Msg::GACHA_DRAW_COUNT, times));
    // The picture may arrive later; the texts do not wait for it.
    SpriteLoader::reward.LoadEventItemImage(gacha.ticketId, _ticketItemImage).Forget();
    _beforeTotalTicket->SetText(tickets);
    // Each piece costs one ticket: 25 tickets and 10 pieces leave 15. The button tested the
    // tickets before this popup opened, so the number does not fall below zero.
    _afterTotalTicket->SetText(tickets - times);
}

void BoxGachaUpdateConfirmPopup::SetData(int beforBoxId, int afterBoxId)
{
    // Equal ids mean that the box refilled itself, as with 3 and 3; 3 and 4 show the step to the
    // next.
    _loopObj->SetActive(beforBoxId == afterBoxId);
    _toNextObj->SetActive(beforBoxId != afterBoxId);
    _beforeBox->SetText(Message(Msg::BOX_NUMBER, beforBoxId));
    _afterBox->SetText(Message(Msg::BOX_NUMBER, afterBoxId));
}

void EventSmrBoxGachaSettingPopup::SetData(const EventSmrUserGachaModel& gacha)
{
    // Kept for OnClickPositive, which needs the event's id and hands the whole model back to the
    // store.
    _gacha = gacha;
    const auto& drawCounts = Master<EventSmrGachaDrawcountMasterAccessor>().Find(gacha.eventId);
    for (const Ptr<BaseButton>& toggle : _drawCountToggleGroup->GetToggles())
    {
        const auto* drawCount = drawCounts.Find(Cells::Int(toggle->GetButtonIdentifier()));
        // Null means that the event has no such draw count, and its button is hidden.
        toggle->SetVisible(drawCount);
        if (drawCount)
            toggle->GetNode().Find("Text")->Get<BaseText>()->SetText(Message(Msg::GACHA_DRAW_COUNT, drawCount->times));
    }
    // Marks the present choice. If no button has its id, the selection is left alone.
    if (auto* chosen = _drawCountToggleGroup->FindButtonById(std::to_string(BoxGacha::GetChosenDraw().drawCountId)))
        _drawCountToggleGroup->ChangeSelectTab(chosen);
}

Task<> EventSmrBoxGachaSettingPopup::OnClickPositive()
{
    const BaseButton* chosen = _drawCountToggleGroup->GetActiveButton();
    // With no button chosen there is nothing to save, and no message appears.
    if (!chosen)
        co_return;
    LocalSaveEventSmr::Instance().SaveLocalBoxGachaSetting(_gacha.eventId, Cells::Int(chosen->GetButtonIdentifier()));
    // The model itself is unchanged. It goes to the store after the saving, so an update that
    // looks at the saved choice finds the new one.
    Store<EventSmrUserGacha>().Update(_gacha);
    co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::BOX_SETTING_SAVED));
}

void BoxGachaDetailPopup::SetData(const GachaDetail& gacha)
{
    aboutText->SetText(gacha.longDescription);
}

void BoxGachaListConfirmPopup::CellLayout::HeaderEnable(bool hasCells)
{
    // The heading goes with its group, so that no heading stands over an empty space.
    _header->SetActive(hasCells);
    _group->SetActive(hasCells);
}

void BoxGachaListConfirmPopup::SetData(const GachaDetail& gacha)
{
    _gacha = gacha;
    // Both lists are filled in step, so a tab's index leads to the id of its box.
    std::vector<int> ids;
    std::vector<std::string> names;
    for (const DTOEventSmrGachaSetting& box : Master<EventSmrGachaSettingMasterAccessor>().All(gacha.eventId))
    {
        ids.push_back(box.id);
        names.push_back(box.name);
    }
    // With ids 1, 2 and 3, box 3 is tab 2. The current box has to be among them, or the index lies
    // one beyond the last.
    const int current = static_cast<int>(std::ranges::find(ids, gacha.settingId) - ids.begin());
    // The callback holds its own copy of the ids, as it is called after this method has returned.
    _tab->Initialize(current, [this, ids](int index) { UpdateBoxList(ids.at(index)); }, std::move(names));
    // The badge marks the current box among the tabs; a tab may have none.
    if (BadgeUnit* badge = _tab->GetTabBadge(current))
        BadgeUtil::SetActionBadge(*badge, true);
    UpdateBoxList(gacha.settingId);
}

void BoxGachaListConfirmPopup::UpdateBoxList(int settingId)
{
    const auto rewards = BoxGacha::GetRewards(_gacha.eventId, settingId);
    const auto isResetItem = [](const DTOEventSmrGachaReward* reward) { return reward->isResetItem == 1; };
    // Cells of the tab shown before have to go first, or the new ones would be added to them.
    _reset._group->DestroyChildren();
    _normal._group->DestroyChildren();
    _reset.HeaderEnable(std::ranges::any_of(rewards, isResetItem));
    // For a box without rewards all_of is true and any_of false, so both headings are hidden.
    _normal.HeaderEnable(!std::ranges::all_of(rewards, isResetItem));
    for (const DTOEventSmrGachaReward* reward : rewards)
    {
        // Two separate choices: being featured picks the template, being a reset item picks the
        // group.
        const Layout& origin = reward->isPickup == 1 ? *_pickupOrigin : *_origin;
        Node& cell = origin.Instantiate(*(isResetItem(reward) ? _reset : _normal)._group);
        cell.Get<RewardStockCell>()->UpdateContent(
            {reward->rewards, BoxGacha::GetDrawnCount(*reward), reward->boxCount});
    }
    // Another box starts at the top, not where the last one was scrolled to.
    _scroll->SetOffset({});
    SetUpdateEnable(settingId);
}

void BoxGachaListConfirmPopup::SetUpdateEnable(int settingId)
{
    // Other boxes can be looked at but not reset, whatever their state.
    const bool canReset = settingId == _gacha.settingId && EventUtil::IsBoxGachaReset(_gacha.eventId, settingId);
    const bool isLoop = BoxGacha::GetNextBox(_gacha.eventId, settingId) == settingId;
    SetPositiveButtonEnable(canReset);
    // A box that can be reset says so even if it loops. Otherwise the text gives the condition:
    // one for a box that loops, another for one that leads on.
    _about->SetText(Message(canReset ? Msg::BOX_RESET_POSSIBLE
                            : isLoop ? Msg::BOX_RESET_BY_ALL
                                     : Msg::BOX_RESET_BY_PRIZE));
}

void BoxGachaResetPopup::SetData(const GachaDetail& gacha)
{
    // Names the box that the reset would open: 4 when leaving 3, or 3 again if that one loops.
    _description->SetText(Message(Msg::BOX_RESET_CONFIRM, BoxGacha::GetNextBox(gacha.eventId, gacha.settingId)));
}

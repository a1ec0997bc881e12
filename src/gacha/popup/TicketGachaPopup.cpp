/*
 * Lists the draws of one gacha whose ticket the player holds, and lets each row start its draw or
 * show its odds. SetData drops the details without a ticket and gives the rest to the scroll view,
 * whose cells read their detail back with GetItem when tapped. A choice draw goes through a popup
 * of its own, the others through the confirmation of the draw.
 */
#include "gacha/popup/TicketGachaPopup.h"

#include "api/userdata/UserTicket.h"
#include "controls/button/BaseTextButton.h"
#include "controls/list/ScrollRectView.h"
#include "gacha/draw/GachaDrawPopup.h"
#include "gacha/popup/GachaCardPopups.h"
#include "gacha/popup/GachaDetailPopup.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Gacha.h"

class TicketGachaUnit final : public ListCell<GachaDetail>
{
public:
    Ptr<IconUnitComponent> _icon;
    Ptr<BaseText> _name;
    Ptr<BaseText> _count;
    Ptr<BaseTextButton> _drawButton;
    Ptr<Node> _detailButton;
    FIELDS(ListCell, _icon, _name, _count, _drawButton, _detailButton)

    Task<> OnClickDraw()
    {
        // The coroutine works on its own copy, so it does not depend on what the cell holds while
        // a popup is open.
        const GachaDetail detail = GetItem();
        if (detail.IsChoiceType())
            co_await OpenPopup<ChoiceGachaPopup>(detail);
        else
            co_await GachaDrawPopup::ShowGachaDrawPopup(detail, GachaDraw::ConfirmGachaDraw);
    }

    Task<> OnClickInfo() { return GachaDetailPopup::ShowGachaDetailPopup(GetItem().gachaId, true, GetItem().detailId); }

private:
    void UpdateContent(const GachaDetail& detail) override
    {
        _icon->SetData(Constants::RewardType::TICKET, detail.ticketId).Forget();
        _name->SetText(detail.name); // its ticket's
        _count->SetText(Store<UserTicket>().GetUserTicketCount(detail.ticketId));
        _drawButton->SetText(detail.IsChoiceType() ? Message(Msg::GACHA_POPUP_CHOICE_USE_TICKET)
                                                   : Message(Msg::GACHA_POPUP_PREMIUN_USE_TICKET, 1));
        // BundlesOf returns no bundles for a choice gacha, so there are no odds for this button to
        // show.
        _detailButton->SetActive(!detail.IsChoiceType());
    }
};
COMPONENT(TicketGachaUnit, OnClickDraw, OnClickInfo)

COMPONENT(TicketGachaPopup)

void TicketGachaPopup::SetData(int gachaId)
{
    const bool isChoice = Master<GachaMasterAccessor>().Require(gachaId).type == "Choice";
    SetTitle(Message(isChoice ? Msg::GACHA_POPUP_CHOICE_TITLE : Msg::GACHA_POPUP_PREMIUM_TITLE));
    std::vector<GachaDetail> details = UserGacha::CreateGachaList(gachaId);
    // With ticket counts of 0 and 2 for two details, the second alone stays.
    std::erase_if(details,
                  [](const auto& detail) { return Store<UserTicket>().GetUserTicketCount(detail.ticketId) < 1; });
    _scrollRectView->SetItems(std::move(details));
}

/*
 * Shows what the player holds of one ticket kind as at most one cell in a grid; the cell draws its
 * icon from the ticket's id.
 */
#include "gacha/popup/GachaDetailPopupTicket.h"

#include "api/userdata/UserTicket.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/list/GridView.h"

class GachaDetailPopupTicketUnit final : public WaitingListCell<UserTicketModel>
{
public:
    Ptr<IconUnitComponent> _iconUnit;
    FIELDS(ListCell, _iconUnit)

private:
    Task<> Fill(UserTicketModel ticket) override
    {
        return _iconUnit->SetData(Constants::RewardType::TICKET, ticket.ticketId);
    }
};
COMPONENT(GachaDetailPopupTicketUnit)

COMPONENT(GachaDetailPopupTicket)

void GachaDetailPopupTicket::SetData(int ticketId)
{
    std::vector<UserTicketModel> tickets;
    // With no such ticket the grid is given an empty list, but the node is still switched on.
    if (const auto held = Store<UserTicket>().GetUserTicket(ticketId))
        tickets.push_back(*held);
    GetNode().SetActive(true);
    _gridView->SetItems(std::move(tickets));
}

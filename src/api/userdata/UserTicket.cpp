/*
 * Answers how many of a ticket are held and which of the tickets a gacha accepts are in hand.
 */
#include "api/userdata/UserTicket.h"

#include "masterdata/Master.h"
#include "masterdata/tables/Gacha.h"

int UserTicket::GetUserTicketCount(int ticketId) const
{
    const auto ticket = GetUserTicket(ticketId);
    return ticket ? ticket->number : 0;
}

Rows<UserTicketModel> UserTicket::GetTicketList(int gachaId) const
{
    Rows<UserTicketModel> tickets;
    // A record with number 0 is left out like a missing one, so the result holds no null.
    for (const auto& accepted : Master<GachaMasterAccessor>().GetGachaTicketInfo(gachaId))
        if (GetUserTicketCount(accepted.ticketId) > 0)
            tickets.push_back(GetUserTicket(accepted.ticketId));
    return tickets;
}

#pragma once

#include "api/userdata/MergedLocalData.h"

/// How many of a ticket the player holds.
struct UserTicketModel : Record
{
    std::string userId;
    int ticketId = 0;
    int number = 0;
    std::string createdAt;
    FIELDS(Record, userId, ticketId, number, createdAt)
};

class UserTicket : public MergedLocalData<&UserTicketModel::ticketId>
{
public:
    int GetUserTicketCount(int ticketId) const;

    /// Null when there is none.
    Row<UserTicketModel> GetUserTicket(int ticketId) const { return map.Find(ticketId); }

    /// The tickets in hand that a gacha takes, in its order.
    Rows<UserTicketModel> GetTicketList(int gachaId) const;
};

#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

enum class GachaTicketType : int;

/// Its draws stand in the table of its type, under its id.
struct DTOGacha : BaseDto
{
    int groupId = 0;
    int sort = 0;     // higher first
    std::string type; // "Common", "Step" and so on
    int eventId = 0;
    std::string name;
    std::string description;
    int isTermHidden = 0;     // 1: the period is not shown
    std::string topMovieName; // names separated by "|"
    int exchange = 0;         // a shop; 0: none
    std::string startAt;
    std::string closeAt; // the end for currency
    std::string endAt;   // the end for tickets
    FIELDS(BaseDto, groupId, sort, type, eventId, name, description, isTermHidden, topMovieName, exchange, startAt,
           closeAt, endAt)
};

class GachaMasterAccessor : public BaseMasterDataAccessor<DTOGacha, "/gacha">
{
public:
    struct GachaTicket
    {
        int times = 0; // cards drawn for one ticket
        int ticketId = 0;
    };

    /// The tickets with which the gacha can be drawn, each once, in the order of its draws.
    std::vector<GachaTicket> GetGachaTicketInfo(int gachaId);

    /// The kind of the gacha's first ticket.
    GachaTicketType GetTicketType(int gachaId);

    /// The last gacha that takes the ticket; 0 when none does.
    int GetGachaIdByTicketId(int ticketId);

private:
    const std::unordered_map<int, std::vector<GachaTicket>>& GachaIdTicketMap();

    std::optional<std::unordered_map<int, std::vector<GachaTicket>>> _gachaIdTicketMap;
};

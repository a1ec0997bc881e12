/*
 * Answers which tickets a gacha takes and which gacha takes a ticket. Both questions go through a
 * map from gacha id to tickets, which is filled from the draw tables on first use and then kept in
 * the accessor. A gacha's type picks the draw table to read, and a type that is not listed yields
 * no tickets.
 */
#include "masterdata/tables/Gacha.h"

#include "core/util/YarboEnum.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/GachaChoice.h"
#include "masterdata/tables/GachaCommon.h"
#include "masterdata/tables/GachaLoopstep.h"
#include "masterdata/tables/GachaPremium.h"
#include "masterdata/tables/GachaSelection.h"
#include "masterdata/tables/GachaStep.h"
#include "masterdata/tables/Ticket.h"

namespace
{
using GachaTicket = GachaMasterAccessor::GachaTicket;

/// The tickets of a gacha's draws, each with the number of cards of its first draw. Some kinds always draw one.
template<class Draws>
std::vector<GachaTicket> Tickets(int gachaId)
{
    std::vector<GachaTicket> tickets;
    for (const auto& draw : Master<Draws>().All(gachaId))
    {
        // A ticketId of 0 marks a draw without a ticket. If one draw takes ticket 7 for 1 card and
        // a later one takes it for 10, only the first is kept.
        if (draw.ticketId == 0 || std::ranges::count(tickets, draw.ticketId, &GachaTicket::ticketId) > 0)
            continue;
        int times = 1;
        // DTOGachaChoice declares no times of its own, so the read must be dropped at compile
        // time, which a plain if would not do.
        if constexpr (!std::is_same_v<Draws, GachaChoiceMasterAccessor> &&
                      !std::is_same_v<Draws, GachaPremiumMasterAccessor>)
            times = draw.times;
        tickets.push_back({times, draw.ticketId});
    }
    return tickets;
}

std::vector<GachaTicket> Tickets(const DTOGacha& gacha)
{
    static const std::unordered_map<std::string_view, std::vector<GachaTicket> (*)(int gachaId)> byType = {
        {"Common", Tickets<GachaCommonMasterAccessor>},       {"Loopstep", Tickets<GachaLoopstepMasterAccessor>},
        {"Selection", Tickets<GachaSelectionMasterAccessor>}, {"Step", Tickets<GachaStepMasterAccessor>},
        {"Choice", Tickets<GachaChoiceMasterAccessor>},       {"Premium", Tickets<GachaPremiumMasterAccessor>},
    };
    const auto found = byType.find(gacha.type);
    return found == byType.end() ? std::vector<GachaTicket>() : found->second(gacha.id);
}
} // namespace

const std::unordered_map<int, std::vector<GachaTicket>>& GachaMasterAccessor::GachaIdTicketMap()
{
    if (!_gachaIdTicketMap)
    {
        // Filled as a local and moved in at the end, so an exception while reading a table leaves
        // the member empty and the next call starts anew.
        std::unordered_map<int, std::vector<GachaTicket>> tickets;
        for (const DTOGacha& gacha : All())
            tickets[gacha.id] = Tickets(gacha);
        _gachaIdTicketMap = std::move(tickets);
    }
    return *_gachaIdTicketMap;
}

std::vector<GachaTicket> GachaMasterAccessor::GetGachaTicketInfo(int gachaId)
{
    const auto& tickets = GachaIdTicketMap();
    const auto found = tickets.find(gachaId);
    return found == tickets.end() ? std::vector<GachaTicket>() : found->second;
}

GachaTicketType GachaMasterAccessor::GetTicketType(int gachaId)
{
    const std::vector<GachaTicket> tickets = GetGachaTicketInfo(gachaId);
    if (tickets.empty())
        return GachaTicketType::NONE;
    return static_cast<GachaTicketType>(Master<TicketMasterAccessor>().Require(tickets.front().ticketId).type);
}

int GachaMasterAccessor::GetGachaIdByTicketId(int ticketId)
{
    const auto& tickets = GachaIdTicketMap();
    // The map has an entry even for a gacha without tickets, so at() finds each row's id.
    const DTOGacha* gacha =
        LastWhere(All(), [&](const DTOGacha& gacha)
                  { return std::ranges::count(tickets.at(gacha.id), ticketId, &GachaTicket::ticketId) > 0; });
    return gacha ? gacha->id : 0;
}

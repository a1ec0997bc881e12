/*
 * Answers questions about an event's love ranks: the lowest and highest, the next one to reach,
 * and a given one.
 */
#include "masterdata/tables/EventMesLoverank.h"

#include "masterdata/Rows.h"

int EventMesLoverankMasterAccessor::GetMinRank(int eventId)
{
    return Ranks(eventId).first;
}

int EventMesLoverankMasterAccessor::GetMaxRank(int eventId)
{
    return Ranks(eventId).second;
}

std::pair<int, int> EventMesLoverankMasterAccessor::Ranks(int eventId)
{
    const auto& rows = All(eventId);
    // Without rows there is no element to read a rank from below.
    if (rows.empty())
        throw MissingRow(KeyedTableName(FilePath, std::array{eventId}), 1);
    const auto [least, most] = std::ranges::minmax_element(rows, {}, &DTOEventMesLoverank::rank);
    return {least->rank, most->rank};
}

const DTOEventMesLoverank* EventMesLoverankMasterAccessor::GetRank(int eventId, int eventPoint)
{
    // Relies on rows rising by points. With thresholds 0, 100 and 300, exactly 100 points give the
    // row for 300, and 300 give null.
    return FirstWhere(All(eventId), [&](const DTOEventMesLoverank& row) { return row.eventPoint > eventPoint; });
}

const DTOEventMesLoverank* EventMesLoverankMasterAccessor::FindRank(int eventId, int rank)
{
    return FirstWith(All(eventId), &DTOEventMesLoverank::rank, rank);
}

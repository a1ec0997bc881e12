#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// The event points from which each love rank holds, rising from 0.
struct DTOEventMesLoverank : BaseDto
{
    int rank = 0;
    int eventPoint = 0;
    FIELDS(BaseDto, rank, eventPoint)
};

class EventMesLoverankMasterAccessor : public KeyedMasterDataAccessor<DTOEventMesLoverank, "/event/mes/{0}/loverank">
{
public:
    /// Throw a std::runtime_error when the event has no ranks.
    int GetMinRank(int eventId);
    int GetMaxRank(int eventId);

    /// The next rank that so many points have not reached yet; null at the top.
    const DTOEventMesLoverank* GetRank(int eventId, int eventPoint);

    /// Null when there is no such rank.
    const DTOEventMesLoverank* FindRank(int eventId, int rank);

private:
    std::pair<int, int> Ranks(int eventId);
};

#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOEventMesStoryConditionEndbranch : BaseDto
{
    int endCategory = 0;
    int heartMin = 0;
    int heartMax = 0; // the largest is the full heart gauge
    int hiddenMin = 0;
    int hiddenMax = 0;
    FIELDS(BaseDto, endCategory, heartMin, heartMax, hiddenMin, hiddenMax)
};

class EventMesStoryConditionEndbranchMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventMesStoryConditionEndbranch, "/event/mes/{0}/story/condition/endbranch">
{
public:
    /// Throws a std::runtime_error when the event has no branches.
    int FindMaxHeartPoint(int eventId);
};

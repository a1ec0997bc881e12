#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// The bands into which the points of a duo chance fall, both ends included.
struct DTOEventKrsCommunicationClearrank : BaseDto
{
    std::string result;
    int min = 0;
    int max = 0;
    std::string rewards;
    int isUprelationship = 0; // 1: the relationship level rises
    FIELDS(BaseDto, result, min, max, rewards, isUprelationship)
};

class EventKrsCommunicationClearrankMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsCommunicationClearrank, "/event/krs/{0}/communication/clearrank">
{
public:
    /// Null when no band has the points.
    const DTOEventKrsCommunicationClearrank* GetByPoint(int eventId, int point);
};

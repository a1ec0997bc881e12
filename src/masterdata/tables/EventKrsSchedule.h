#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// A day of the event. The ids count them from 1.
struct DTOEventKrsSchedule : BaseDto
{
    int periodType = 0; // numbers of pictures
    int dayType = 0;
    std::string historyTitle;
    std::string startAt;
    std::string endAt;
    std::string shortHistoryTitle;
    FIELDS(BaseDto, periodType, dayType, historyTitle, startAt, endAt, shortHistoryTitle)
};

class EventKrsScheduleMasterAccessor : public KeyedMasterDataAccessor<DTOEventKrsSchedule, "/event/krs/{0}/schedule">
{
public:
    /// Today; a row with id 0 when the event has no such day.
    DTOEventKrsSchedule GetCurrentScheule(int eventId);
};

/*
 * Lists the duo-chance stories of a krs event, one table for each event id.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// A duo-chance story.
struct DTOEventKrsCommunicationHistory : BaseDto
{
    // Ties the story to a day of the event by its schedule id.
    int scheduleId = 0;
    std::string historyTitle;
    std::string storyName;
    FIELDS(BaseDto, scheduleId, historyTitle, storyName)
};

class EventKrsCommunicationHistoryMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsCommunicationHistory, "/event/krs/{0}/communication/history">
{
};

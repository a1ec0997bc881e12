#pragma once

#include "core/corelib/LocalSaveSingleton.h"

struct LocalSaveEventKrs : LocalSaveSingleton<LocalSaveEventKrs>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveEventKrs";

    int proposeOpenEventId = 0;           // whose proposal was opened
    std::string lastRelationShipRestTime; // the start of the relationship reset that the player last saw
    FIELDS(Record, proposeOpenEventId, lastRelationShipRestTime)

    void SetProposeOpen(int eventId)
    {
        proposeOpenEventId = eventId;
        Save();
    }
    bool IsProposeOpen(int eventId) const { return proposeOpenEventId == eventId; }
    void SetRelationShipRestTime(std::string resetTime)
    {
        lastRelationShipRestTime = std::move(resetTime);
        Save();
    }
};

#pragma once

#include "core/corelib/LocalSaveSingleton.h"

/// The lane and the box gacha setting that were last chosen, each for one event.
struct LocalSaveEventSmr : LocalSaveSingleton<LocalSaveEventSmr>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveEventSmr";

    struct LaneData : Record
    {
        int eventId = 0;
        int lastSelectedLaneId = 0;
        FIELDS(Record, eventId, lastSelectedLaneId)
    };

    struct BoxGachaSettingData : Record
    {
        int eventId = 0;
        int drawCountId = 2;
        FIELDS(Record, eventId, drawCountId)
    };

    LaneData laneData;
    BoxGachaSettingData boxGachaSettingData;
    FIELDS(Record, laneData, boxGachaSettingData)

    /// Drops the choices of events that are over.
    void RemoveIfClosed();
    void SaveLastSelectedLaneId(int eventId, int laneId);
    void SaveLocalBoxGachaSetting(int eventId, int drawCountId);
};

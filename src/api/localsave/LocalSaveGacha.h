#pragma once

#include "core/corelib/LocalSaveSingleton.h"

/// Which gachas the player has looked at, and the group chosen in each.
struct LocalSaveGacha : LocalSaveSingleton<LocalSaveGacha>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveGacha";

    struct GachaSelectionData : Record
    {
        int gachaId = 0;
        int groupId = 0;
        FIELDS(Record, gachaId, groupId)
    };

    std::vector<int> readGachaIds;
    bool newTicket = false;
    std::vector<GachaSelectionData> _selectGroup;
    int gachaDrawCount = 10;
    FIELDS(Record, readGachaIds, newTicket, _selectGroup, gachaDrawCount)

    void UpdateReadGacha(int gachaId);
    /// Throws a std::runtime_error for a gacha that the master data lacks.
    bool isNewGacha(int gachaId) const;

    void UpdateSelectGroup(int gachaId, int groupId);
    /// 0 when none is chosen.
    int GetSelectGroupId(int gachaId) const;
};

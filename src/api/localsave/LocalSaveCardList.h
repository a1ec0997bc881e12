#pragma once

#include "core/corelib/LocalSaveSingleton.h"

/// The card list's filter. The list writes the choices and saves.
struct LocalSaveCardList : LocalSaveSingleton<LocalSaveCardList>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveCardList";

    struct EventData : Record
    {
        int eventId = 0;
        std::vector<int> selectedIds;
        FIELDS(Record, eventId, selectedIds)
    };

    bool isDefaultWhereOn = false; // the filter is in force when the list opens
    std::vector<int> selectedRarityList;
    std::vector<int> selectedAttributeList;
    std::vector<int> selectedSkillTypeList;
    std::vector<int> selectedMemberList;
    std::vector<int> selectedSeriesList;
    std::vector<EventData> selectedEventDataList;
    FIELDS(Record, isDefaultWhereOn, selectedRarityList, selectedAttributeList, selectedSkillTypeList,
           selectedMemberList, selectedSeriesList, selectedEventDataList)

    /// Whether the choices narrow the list.
    bool IsWhereOn(int eventId) const;

    /// Event 0 is none. Does not save.
    void SetEventSelectedIdList(int eventId, std::vector<int> idList);
    std::vector<int> GetEventSelectedIdList(int eventId) const;
};

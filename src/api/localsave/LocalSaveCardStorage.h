#pragma once

#include "api/localsave/CardFilter.h"
#include "core/corelib/LocalSaveSingleton.h"

/// The card storage's filter. The page writes the choices and saves.
struct LocalSaveCardStorage : LocalSaveSingleton<LocalSaveCardStorage>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveCardStorage";

    bool isDefaultWhereOn = false; // the filter is in force when the page opens
    std::vector<int> selectedRarityList;
    std::vector<int> selectedAttributeList;
    std::vector<int> selectedMemberList;
    std::vector<int> selectedSeriesList;
    FIELDS(Record, isDefaultWhereOn, selectedRarityList, selectedAttributeList, selectedMemberList, selectedSeriesList)

    /// Whether the choices narrow the list; always for an event.
    bool IsWhereOn(int eventId) const
    {
        return eventId != 0 || CardFilter::Narrows(selectedRarityList, selectedAttributeList, selectedMemberList,
                                                   selectedSeriesList.size());
    }
};

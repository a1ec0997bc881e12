#pragma once

#include "core/corelib/LocalSaveSingleton.h"

/// What the card collection shows.
struct LocalDataCardCollection : LocalSaveSingleton<LocalDataCardCollection>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalDataCardCollection";

    struct SelectPhotoItem : Record
    {
        int cardId = 0;
        int selectedExceed = 0; // the level-limit step whose picture is shown
        FIELDS(Record, cardId, selectedExceed)
    };

    int selectedMemberId;
    std::vector<SelectPhotoItem> selectPhotoList;
    FIELDS(Record, selectedMemberId, selectPhotoList)

    /// Begins with the first member of the master data, which must be there.
    LocalDataCardCollection();

    int GetSelectedExceed(int cardId);
    void SetSelectedExceed(int cardId, int exceed);
};

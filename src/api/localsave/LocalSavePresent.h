/*
 * Keeps the chosen sort order of the presents on the device, starting with NEW; setting it saves
 * at once.
 */
#pragma once

#include "core/corelib/LocalSaveSingleton.h"
#include "core/util/YarboEnum.h"

struct LocalSavePresent : LocalSaveSingleton<LocalSavePresent>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSavePresent";

    PresentSortType sortType = PresentSortType::NEW;
    FIELDS(Record, sortType)

    void SetSort(PresentSortType type)
    {
        sortType = type;
        Save();
    }
};

/*
 * Stores the pairs of member and costume that were already reported as new; asking about a pair
 * also adds it.
 */
#pragma once

#include "core/corelib/LocalSaveSingleton.h"

/// Costumes that were shown once.
struct LocalSaveCard : LocalSaveSingleton<LocalSaveCard>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveCard";

    struct NewCostumeInfo : Record
    {
        int memberId = 0;
        // Wider than the int that GetIsNewCostumeAndSave takes; the comparison widens the
        // argument.
        std::int64_t costumeId = 0;
        FIELDS(Record, memberId, costumeId)
    };

    std::vector<NewCostumeInfo> newCostumeInfo;
    FIELDS(Record, newCostumeInfo)

    /// True the first time alone.
    bool GetIsNewCostumeAndSave(int memberId, int costumeId);
};

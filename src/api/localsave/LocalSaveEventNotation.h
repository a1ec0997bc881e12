#pragma once

#include "core/corelib/LocalSaveSingleton.h"

/// Event notices that the player agreed to.
struct LocalSaveEventNotation : LocalSaveSingleton<LocalSaveEventNotation>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveEventNotation";

    struct Notation : Record
    {
        int eventId = 0;
        int notationId = 0;
        FIELDS(Record, eventId, notationId)
    };

    std::vector<Notation> notations;
    FIELDS(Record, notations)

    void SaveNotation(int eventId, int id);
    /// Whether the notice still needs the player's agreement.
    bool HasNewAgreement(int eventId, int id) const;
};

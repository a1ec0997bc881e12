/*
 * Remembers by card status id which voices were played, so that callers can tell the first time
 * from later ones.
 */
#pragma once

#include "api/localsave/Entries.h"
#include "core/corelib/LocalSaveSingleton.h"

/// Card states whose voice was played on the card page.
struct LocalSaveCardDetail : LocalSaveSingleton<LocalSaveCardDetail>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveCardDetail";

    std::vector<int> playedVoiceCardStatusIdList;
    FIELDS(Record, playedVoiceCardStatusIdList)

    void SetCardVoicePlayed(int cardStatusId)
    {
        // AddOnce is false for an id already listed, so a repeated voice saves nothing.
        if (Entries::AddOnce(playedVoiceCardStatusIdList, cardStatusId))
            Save();
    }
    bool IsPlayedVoice(int cardStatusId) const { return Entries::Contains(playedVoiceCardStatusIdList, cardStatusId); }
};

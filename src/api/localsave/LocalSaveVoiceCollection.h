#pragma once

#include "api/localsave/Entries.h"
#include "api/localsave/FirstMember.h"
#include "core/corelib/LocalSaveSingleton.h"

/// The member whose voices were last looked at, and the voices that were played.
struct LocalSaveVoiceCollection : LocalSaveSingleton<LocalSaveVoiceCollection>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveVoiceCollection";

    int lastViewMemberId;
    std::vector<int> playedVoices;
    FIELDS(Record, lastViewMemberId, playedVoices)

    /// Begins with the first member of the master data, which must be there.
    LocalSaveVoiceCollection() : lastViewMemberId(FirstMemberId()) {}

    void SetLastViewMemberId(int memberId)
    {
        lastViewMemberId = memberId;
        Save();
    }
    void SavePlayedVoiceId(int voiceId)
    {
        if (Entries::AddOnce(playedVoices, voiceId))
            Save();
    }
    bool IsVoicePlayed(int voiceId) const { return Entries::Contains(playedVoices, voiceId); }
};

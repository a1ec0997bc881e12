/*
 * Files owned voices and lists their ids, all of them or one member's. A voice record names no
 * member, so that link comes from the master data.
 */
#include "api/userdata/UserVoice.h"

#include "masterdata/Master.h"
#include "masterdata/tables/Voice.h"

void UserVoice::CreateMapData(const Rows<UserVoiceModel>& list)
{
    for (const auto& voice : list)
    {
        AddDataMap(Identity(voice->userId, voice->voiceId), voice);
        AddMasterIdMap(voice->voiceId, voice);
    }
}

std::vector<int> UserVoice::GetUserVoice() const
{
    std::vector<int> ids;
    for (const auto& voice : All())
        ids.push_back(voice->voiceId);
    return ids;
}

std::vector<int> UserVoice::GetByMemberId(int memberId) const
{
    std::vector<int> ids = GetUserVoice();
    const auto voices = Master<VoiceMasterAccessor>().GetVoicesByMemberId(memberId);
    // Removing from the owned ids keeps them in the order of All(), not that of the master data.
    std::erase_if(ids, [&voices](int id) { return std::ranges::count(voices, id, &DTOVoice::id) == 0; });
    return ids;
}

#pragma once

#include "api/userdata/BaseLocalData.h"

/// A voice that the player owns.
struct UserVoiceModel : Record
{
    std::string userId;
    int voiceId = 0;
    FIELDS(Record, userId, voiceId)
};

class UserVoice : public BaseLocalData<UserVoiceModel>
{
public:
    std::vector<int> GetUserVoice() const;

    /// The owned ones of a member that are out by now.
    std::vector<int> GetByMemberId(int memberId) const;

protected:
    void CreateMapData(const Rows<UserVoiceModel>& list) override;
};

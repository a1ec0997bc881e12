#pragma once

#include "api/userdata/BaseLocalData.h"
#include "api/userdata/UserProfile.h"

/// What other players show.
class FriendProfile : public BaseLocalData<ProfileModel>
{
public:
    /// Null when there is none.
    Row<ProfileModel> GetByUserId(std::string_view playerId) const { return GetById(playerId); }

protected:
    void CreateMapData(const Rows<ProfileModel>& list) override;
};

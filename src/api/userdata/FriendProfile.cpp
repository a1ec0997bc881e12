/*
 * Files each profile under the player id that GetByUserId looks up.
 */
#include "api/userdata/FriendProfile.h"

void FriendProfile::CreateMapData(const Rows<ProfileModel>& list)
{
    for (const auto& profile : list)
        AddDataMap(profile->playerId, profile);
}

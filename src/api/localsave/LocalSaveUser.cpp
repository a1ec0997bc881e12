/*
 * Saves the player's id and name only when one of them differs from what is stored.
 */
#include "api/localsave/LocalSaveUser.h"

void LocalSaveUser::SaveUserData(const std::string& playerId, const std::string& nickName)
{
    if (userData.playerId == playerId && userData.nickName == nickName)
        return;
    userData.playerId = playerId;
    userData.nickName = nickName;
    Save();
}

#pragma once

#include "core/corelib/LocalSaveSingleton.h"

/// Who plays on this device, for what is shown before the server has answered.
struct LocalSaveUser : LocalSaveSingleton<LocalSaveUser>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveUser";

    struct UserData : Record
    {
        std::string playerId;
        std::string nickName;
        FIELDS(Record, playerId, nickName)
    };

    UserData userData;
    FIELDS(Record, userData)

    void SaveUserData(const std::string& playerId, const std::string& nickName);
};

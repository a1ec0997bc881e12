#pragma once

#include "core/corelib/LocalSaveSingleton.h"

/// Who is registered on this device; both are empty when nobody is.
struct LocalSavePlayerInfo : LocalSaveSingleton<LocalSavePlayerInfo>
{
    static constexpr const char* TypeName = "Vyx.Game.Service.User.LocalSavePlayerInfo";

    std::string playerId;
    std::string commonKey; // signs requests; never log it
    FIELDS(Record, playerId, commonKey)
};

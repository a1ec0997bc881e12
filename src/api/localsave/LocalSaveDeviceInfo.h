/*
 * Holds a device id, made from a hashed GUID when none is stored.
 */
#pragma once

#include "core/corelib/LocalSaveSingleton.h"

struct LocalSaveDeviceInfo : LocalSaveSingleton<LocalSaveDeviceInfo>
{
    static constexpr const char* TypeName = "Vyx.Game.Service.User.LocalSaveDeviceInfo";

    std::string deviceId; // 40 hex characters
    FIELDS(Record, deviceId)

    void CreateDeviceIdIfNotExists();
    // Makes a new value on each call and stores nothing.
    static std::string CreateGuid();
};

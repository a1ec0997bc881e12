#pragma once

#include "core/corelib/DateTime.h"
#include "core/corelib/LocalSaveSingleton.h"

struct DataTransferUserInfo
{
    std::string email;
    std::string password;
};

/// The account with which the player can go on playing on another device. Never log it.
struct LocalSaveDataTransfer : LocalSaveSingleton<LocalSaveDataTransfer>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveDataTransfer";

    std::string email;
    std::string password;
    std::string nextResetTime; // the earliest time for another password reset; empty: at once
    FIELDS(Record, email, password, nextResetTime)

    DataTransferUserInfo GetDataTransferUserInfo() const { return {email, password}; }
    void SetData(DataTransferUserInfo dataTransferUserInfo);

    void SetNextResetTime();
    bool CanReset() const;
    /// The zero date when there is no wait.
    DateTime GetNextResetTime() const;
};

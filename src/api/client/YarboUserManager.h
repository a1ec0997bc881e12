#pragma once

#include "engine/base/Task.h"

/// Registers the player and opens the session.
class YarboUserManager
{
public:
    static bool IsRegistered();

    /// False when the server refused; nothing is saved then. Throws LocalSaveError when the new identity cannot be
    /// written: memory keeps it, and the next call only saves again.
    static Task<bool> Register(std::string firstName, std::string lastName, std::string nickName);

    /// Takes over an identity: the key comes masked by the GUID of the request that it answers. Throws
    /// LocalSaveError likewise.
    static void SetRegisterInfo(const std::string& playerId, const std::string& authKey, const std::string& apiGuid);

    /// Logs in. False when the server refused; the former session stays then. An identity that is not saved yet is
    /// saved first, or LocalSaveError is thrown: nobody plays who would be lost with the next start.
    static Task<bool> CrateSession();

    /// Drops the session with the identity that it belonged to.
    static void ForgetSession();
};

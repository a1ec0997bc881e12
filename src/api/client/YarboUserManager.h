#pragma once

#include "engine/base/Task.h"

/// Registers the player and opens the session.
class YarboUserManager
{
public:
    static bool IsRegistered();

    /// False when the server refused; nothing is saved then.
    static Task<bool> Register(std::string firstName, std::string lastName, std::string nickName);

    /// Takes over an identity: the key comes masked by the GUID of the request that it answers.
    static void SetRegisterInfo(const std::string& playerId, const std::string& authKey, const std::string& apiGuid);

    /// Logs in. False when the server refused; the former session stays then.
    static Task<bool> CrateSession();

    /// Drops the session with the identity that it belonged to.
    static void ForgetSession();
};

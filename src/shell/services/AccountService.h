#pragma once

#include "api/client/AccountProtocol.h"
#include "engine/base/Task.h"

#include <stdexcept>

/// The account service has said no.
struct AccountException final : std::runtime_error
{
    explicit AccountException(AccountError code);

    AccountError ErrorCode;
};

/// Accounts of an e-mail address and a password, by which a player takes the game to another device. An operation
/// fails by an AccountException, or by another exception when the service cannot be reached. On the desktop the local
/// server plays it.
class AccountService
{
public:
    virtual ~AccountService() = default;

    /// Both sign the account in.
    virtual Task<> CreateUser(std::string email, std::string password) = 0;
    virtual Task<> SignIn(std::string email, std::string password) = 0;
    virtual Task<> SendPasswordResetEmail(std::string email) = 0;

    // ---- Of the account that is signed in ----

    virtual std::string UserId() const = 0;
    virtual std::string Email() const = 0;
    virtual Task<> ChangeEmail(std::string email) = 0;
    virtual Task<> ChangePassword(std::string password) = 0;
    virtual Task<> DeleteUser() = 0;

    static std::unique_ptr<AccountService> current;
};

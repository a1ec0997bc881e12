#pragma once

#include "engine/base/Record.h"

/// What the game and the service of e-mail accounts say to each other: JSON, posted to "account/OPERATION".

/// The service's own numbering.
enum class AccountError : int
{
    None = 0,
    Disabled = 5,
    EmailInUse = 8,
    RecentSignInRequired = 9,
    InvalidEmail = 11,
    WrongPassword = 12,
    TooManyRequests = 13,
    UserNotFound = 14,
    WeakPassword = 23,
    NotSignedIn = 24,
    MissingEmail = 37,
    MissingPassword = 38,
    InvalidResetCode = 40,
};

/// Never log it.
struct AccountPost : Record
{
    std::string email;
    std::string password;
    std::string token; // of the sign-in, or the code of a reset mail
    FIELDS(Record, email, password, token)
};

struct AccountAnswer : Record
{
    int errorCode = 0; // an AccountError
    // Who is signed in from now on.
    std::string userId;
    std::string email;
    std::string token;
    FIELDS(Record, errorCode, userId, email, token)
};

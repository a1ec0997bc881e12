#pragma once

#include "api/userdata/UserCurrency.h"
#include "api/userdata/UserInfo.h"

/// The player on this device before an account was taken over.
struct LinkTransferBeforeModel : Record
{
    UserModel user;
    UserCurrencyModel user_currency;
    FIELDS(Record, user, user_currency)
};

/// The player of the account that was taken over.
struct LinkTransferAfterModel : Record
{
    UserModel user;
    UserCurrencyModel user_currency;
    FIELDS(Record, user, user_currency)
};

/*
 * Plain record of one currency movement, with paid and free amounts kept apart both in the
 * transaction and in the balance.
 */
#pragma once

#include "engine/base/Record.h"

/// One line of the premium currency's history.
struct UserHistoryCurrencyModel : Record
{
    std::string userId;
    std::string userHistoryCurrencyId;
    int masterId = 0;
    int paidTransaction = 0;
    int freeTransaction = 0;
    int paidBalance = 0;
    int freeBalance = 0;
    int reasonId = 0;
    std::string message;
    // Sixty-four bits wide, so that times beyond the range of a 32-bit int fit.
    std::int64_t registrationUnixTime = 0;
    std::string registrationTime;
    std::string createdAt;
    FIELDS(Record, userId, userHistoryCurrencyId, masterId, paidTransaction, freeTransaction, paidBalance, freeBalance,
           reasonId, message, registrationUnixTime, registrationTime, createdAt)
};

#pragma once

#include "api/userdata/UserInfo.h"

namespace server
{

class Call;

struct Account : Record
{
    static constexpr const char* Name = "account";
    UserModel user;
    std::string commonKey;  // proves who asks, from the registration on
    std::string sessionKey; // signs requests, from the last login on
    int lastId = 0;         // numbers his cards, presents and so on
    FIELDS(Record, user, commonKey, sessionKey, lastId)
};

namespace account
{

/// Makes a new player with his first goods, whose call it is from then on.
void Register(Call& call, const std::string& lastName, const std::string& firstName, const std::string& nickName);

/// Refuses names that are empty or too long.
void SetNames(UserModel& user, const std::string& lastName, const std::string& firstName, const std::string& nickName);

/// Gives the player a new common key and puts it into the answer; a device with the former one is locked out.
void HandOutKey(Call& call);

} // namespace account

} // namespace server

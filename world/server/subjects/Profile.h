#pragma once

#include "api/userdata/UserBoyfriend.h"

namespace server
{

struct Profile : Record
{
    static constexpr const char* Name = "profile";
    UserBoyfriendModel user_boyfriend;
    std::string birthday; // as he shows it; purchases go by another
    FIELDS(Record, user_boyfriend, birthday)
};

} // namespace server

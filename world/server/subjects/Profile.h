#pragma once

#include "api/userdata/UserBoyfriend.h"

namespace server
{

class Call;

struct Profile : Record
{
    static constexpr const char* Name = "profile";
    UserBoyfriendModel user_boyfriend;
    std::string birthday; // as he shows it; purchases go by another
    FIELDS(Record, user_boyfriend, birthday)
};

namespace profile
{

/// His first card of that member is from now on the one that he lends and shows.
void ShowCardOf(Call& call, int memberId);

} // namespace profile

} // namespace server

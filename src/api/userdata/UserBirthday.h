#pragma once

#include "api/userdata/Row.h"
#include "api/userdata/Store.h"

struct UserBirthdayModel : Record
{
    std::string userId;
    std::string birthday; // "yyyy-MM-dd"
    FIELDS(Record, userId, birthday)
};

class UserBirthday
{
public:
    void Update(UserBirthdayModel birthday) { _userBirthdayModel = std::move(birthday); }
    void Update(std::string birthday) { _userBirthdayModel = {.birthday = std::move(birthday)}; }

    const UserBirthdayModel& GetUserBirthday() const { return _userBirthdayModel; }

    /// Whole years by the game clock; 0 while the birthday is not known.
    int GetAge() const;

private:
    UserBirthdayModel _userBirthdayModel;
};

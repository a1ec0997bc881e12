#pragma once

#include "api/userdata/Row.h"
#include "api/userdata/Store.h"

struct UserBoyfriendModel : Record
{
    std::string userId;
    std::vector<std::string> boyfriendMembers; // each a boyfriend title's id, "-" and the member's
    FIELDS(Record, userId, boyfriendMembers)
};

/// The boyfriend titles that members hold for the player.
class UserBoyfriend
{
public:
    /// Takes the complete list.
    void Update(const UserBoyfriendModel& model);

    const std::vector<int>& GetList(int memberId) const;

    /// The member's first title whose period holds now, or 0.
    int GetBoyfriendMemberIdIfValidTerm(int memberId) const;

private:
    std::map<int, std::vector<int>> _userBoyfriendDict; // by member
};

#pragma once

#include "api/userdata/Row.h"
#include "api/userdata/Store.h"

/// An account of an outside sign-in service that is linked to the player.
struct UserLinkModel : Record
{
    std::string userId;
    std::string socialId;
    FIELDS(Record, userId, socialId)
};

class UserSocialLink
{
public:
    void Update(Rows<UserLinkModel> list) { _userLink = std::move(list); }

    /// Empty when nothing is linked.
    std::string GetSocialId() const { return _userLink.empty() ? std::string() : _userLink.front()->socialId; }

private:
    Rows<UserLinkModel> _userLink;
};

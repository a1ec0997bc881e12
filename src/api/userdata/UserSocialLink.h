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

    bool IsLinked() const { return !_userLink.empty(); }
    /// The first account's, which may be empty too.
    std::string GetSocialId() const { return IsLinked() ? _userLink.front()->socialId : std::string(); }

private:
    Rows<UserLinkModel> _userLink;
};

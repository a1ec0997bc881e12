#pragma once

#include "api/client/BaseRequest.h"
#include "api/userdata/UserItem.h"

/// Any answer may carry changes of the player's data beside its own content.
struct BaseYarboResponse : BaseResponseBody
{
    DateTime t; // server time of the answer, from its common part

    Rows<UserItemModel> user_item;
    FIELDS(BaseResponseBody, user_item)

    /// Puts the changes into the stores.
    void UpdateRewardData() const;
};

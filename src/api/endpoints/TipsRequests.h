/*
 * Declares the request that reports seen tips. The post names only tips to add, while the answer
 * returns the player's record, which the hook stores.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/UserTips.h"

struct UserTipsPostData : BaseYarboPostBody
{
    // May hold several ids, so tips can be reported together.
    std::vector<int> tipsIds;
    FIELDS(BaseYarboPostBody, tipsIds)
};

struct UserTipsResponseData : BaseYarboResponse
{
    UserTipsModel user_tips;
    FIELDS(BaseYarboResponse, user_tips)
};

/// Tells the server which tips the player has seen.
class UserTipsRequest : public BaseYarboStandardRequest<"api/tips/add", UserTipsPostData, UserTipsResponseData>
{
    void OnYarboReceiveData() override;
};

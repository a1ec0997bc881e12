#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/UserSupporter.h"

struct UserSupportResponseData : BaseYarboResponse
{
    Rows<SupportersModel> supporters;
    FIELDS(BaseYarboResponse, supporters)
};

/// The cards that can be borrowed for a battle.
class UserSupportRequest
    : public BaseYarboStandardRequest<"api/support/user/list", BaseYarboPostBody, UserSupportResponseData>
{
    void OnYarboReceiveData() override;
};

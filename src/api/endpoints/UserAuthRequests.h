#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/UserInfo.h"

struct UserRegisterPostData : BaseYarboPostBody
{
    std::string firstName;
    std::string lastName;
    std::string nickName;
    FIELDS(BaseYarboPostBody, firstName, lastName, nickName)
};

struct UserRegisterResponse : BaseResponseBody
{
    UserModel user;
    FIELDS(BaseResponseBody, user)
};

/// Makes a new player, whose key comes with the answer.
class UserAuthRegisterRequest
    : public BaseUserAuthRequest<"api/user/register", UserRegisterPostData, UserRegisterResponse>
{
    void OnReceiveData() override;
};

struct UserCreateSessionPostData : BaseYarboPostBody
{
    std::string firstName;
    std::string lastName;
    std::string nickName;
    int gender = 0;
    FIELDS(BaseYarboPostBody, firstName, lastName, nickName, gender)
};

/// Logs in; the session key comes with the answer.
class UserAuthSessionRequest
    : public BaseUserAuthRequest<"api/session/create", UserCreateSessionPostData, BaseYarboResponse>
{
};

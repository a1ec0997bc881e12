#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/LinkTransferModels.h"
#include "api/userdata/UserChallengeAchieveKindModels.h"
#include "api/userdata/UserSocialLink.h"

/// The player is gone for good then, and the session too.
class UserDataDeleteRequest : public BaseYarboStandardRequest<"api/user/delete", BaseYarboPostBody, BaseYarboResponse>
{
    void OnYarboReceiveData() override;
};

struct LinkSocialPostData : BaseYarboPostBody
{
    std::string socialId; // the account at the outside sign-in service
    FIELDS(BaseYarboPostBody, socialId)
};

struct LinkSocialConnectResponse : BaseYarboResponse
{
    std::optional<Rows<UserLinkModel>> user_link; // missing: nothing changed
    std::vector<UserChallengeAchieveBeginnerModel> user_challenge_achieve_beginner;
    FIELDS(BaseYarboResponse, user_link, user_challenge_achieve_beginner)
};

/// Links the player to an outside account, from which the game can be taken over on another device.
class LinkSocialConnectRequest
    : public BaseYarboStandardRequest<"api/link/connect", LinkSocialPostData, LinkSocialConnectResponse>
{
    void OnYarboReceiveData() override;
};

struct LinkSocialListResponse : BaseResponseBody
{
    std::optional<Rows<UserLinkModel>> user_link; // missing: nothing changed
    FIELDS(BaseResponseBody, user_link)
};

class LinkSocialListRequest : public BaseUserAuthRequest<"api/link/list", BaseYarboPostBody, LinkSocialListResponse>
{
    void OnReceiveData() override;
};

struct LinkSocialGetResponse : BaseResponseBody
{
    LinkTransferBeforeModel link_transfer_before;
    LinkTransferAfterModel link_transfer_after;
    FIELDS(BaseResponseBody, link_transfer_before, link_transfer_after)
};

/// Whom the outside account belongs to.
class LinkSocialGetRequest : public BaseUserAuthRequest<"api/link/get", LinkSocialPostData, LinkSocialGetResponse>
{
};

struct LinkSocialTransferResponse : BaseResponseBody
{
    UserModel user;
    std::string authorizationKey; // not used: the key stands in the common part
    FIELDS(BaseResponseBody, user, authorizationKey)
};

/// Takes over the player of the outside account. Give the answer to YarboUserManager::SetRegisterInfo.
class LinkSocialTransferRequest
    : public BaseUserAuthRequest<"api/link/transfer", LinkSocialPostData, LinkSocialTransferResponse>
{
};

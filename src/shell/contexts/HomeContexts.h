#pragma once

#include "api/userdata/Row.h"
#include "shell/page/BaseUISceneContext.h"

struct UserAccessoryModel;
struct UserBoyfriendModel;
struct UserCardModel;
struct UserModel;

struct MyPageSceneContext : BaseUISceneContext
{
    int supportPoint = 0;   // that came with this visit
    int errorPopupCode = 0; // an error to show on arrival; 0 for none
    std::string errorPopupTitle;
    std::string errorPopupMessage;
    FIELDS(BaseUISceneContext, supportPoint, errorPopupCode, errorPopupTitle, errorPopupMessage)
};

/// The rows are filled while the page is prepared.
struct UserProfileSceneContext : BaseUISceneContext
{
    MEMBER_ENUM(ContentType, int, PROFILE = 0, SUPPORTCARD = 1)

    std::string userId; // blank: the player's own
    ContentType contentType = ContentType::PROFILE;
    Row<UserModel> userModel;
    Row<UserCardModel> userCardModel; // the support card, if any
    Rows<UserAccessoryModel> userAccessoryModel;
    Row<UserBoyfriendModel> userBoyfriendModel;
    FIELDS(BaseUISceneContext, userId, contentType)
};

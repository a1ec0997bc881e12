/*
 * Two requests for the home screen, both posting the plain base body. The full one brings login
 * bonuses, notifications, love routes and story members; the badge one is small and brings only
 * what the badges need. challenge_receivable is in both answers.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/MypageNotification.h"
#include "api/userdata/UserChallenge.h"
#include "api/userdata/UserLoginBonus.h"
#include "api/userdata/UserLoveRoute.h"
#include "api/userdata/UserStoryMember.h"

struct HomeGetResponse : BaseYarboResponse
{
    Rows<UserLoginBonusModel> user_login_bonus;
    ChallengeReceivableModel challenge_receivable;
    Rows<MypageNotificationModel> mypage_notification;
    Rows<UserLoveRouteModel> user_love_route;
    Rows<UserStoryMemberModel> user_story_member;
    FIELDS(BaseYarboResponse, user_login_bonus, challenge_receivable, mypage_notification, user_love_route,
           user_story_member)
};

/// What my page shows when it opens.
class HomeGetRequest : public BaseYarboStandardRequest<"api/home/get", BaseYarboPostBody, HomeGetResponse>
{
    void OnYarboReceiveData() override;
};

struct HomeBadgeResponse : BaseYarboResponse
{
    // Not part of HomeGetResponse, so opening my page alone does not renew this number.
    int presentCount = 0;
    ChallengeReceivableModel challenge_receivable;
    FIELDS(BaseYarboResponse, presentCount, challenge_receivable)
};

class HomeBadgeRequest : public BaseYarboStandardRequest<"api/home/badge", BaseYarboPostBody, HomeBadgeResponse>
{
    void OnYarboReceiveData() override;
};

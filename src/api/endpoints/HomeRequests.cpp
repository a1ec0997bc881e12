/*
 * Stores what the home requests bring. Both of them write the receivable challenges into
 * UserBadge, so the badge is renewed by either; only the badge request sets the number of
 * presents.
 */
#include "api/endpoints/HomeRequests.h"

#include "api/userdata/UserBadge.h"

void HomeGetRequest::OnYarboReceiveData()
{
    const HomeGetResponse& body = GetResultBody();
    Store<UserBadge>().UpdateChallengeReceivable(body.challenge_receivable);
    Store<UserLoginBonus>().Update(body.user_login_bonus, true);
    Store<MypageNotification>().Update(body.mypage_notification, true);
    Store<UserLoveRoute>().Update(body.user_love_route);
    Store<UserStoryMember>().Update(body.user_story_member);
}

void HomeBadgeRequest::OnYarboReceiveData()
{
    // presentCount and the challenges reach the same store through separate methods, and each call
    // hands over only its own part.
    Store<UserBadge>().UpdateHomeBadge({.presentCount = GetResultBody().presentCount});
    Store<UserBadge>().UpdateChallengeReceivable(GetResultBody().challenge_receivable);
}

/*
 * Applies account answers to local state: a deletion ends the session, and the link requests renew
 * the stored social links if the answer has them.
 */
#include "api/endpoints/AccountRequests.h"

#include "api/client/YarboUserManager.h"
#include "api/userdata/UserBadge.h"
#include "core/util/YarboEnum.h"

void UserDataDeleteRequest::OnYarboReceiveData()
{
    YarboUserManager::ForgetSession();
}

void LinkSocialConnectRequest::OnYarboReceiveData()
{
    const LinkSocialConnectResponse& body = GetResultBody();
    if (body.user_link)
        Store<UserSocialLink>().Update(*body.user_link);
    if (body.user_challenge_achieve_beginner.empty())
        return;
    // One more than the achieved entries: two give 3. The store and the badge must get the same
    // number.
    const int receivable = static_cast<int>(body.user_challenge_achieve_beginner.size()) + 1;
    Store<UserChallenge>().challenge_receivable.beginner = receivable;
    Store<UserBadge>().SetChallengeReceivable(ChallengeType::BEGINNER, receivable);
}

void LinkSocialListRequest::OnReceiveData()
{
    if (GetResultBody().user_link)
        Store<UserSocialLink>().Update(*GetResultBody().user_link);
}

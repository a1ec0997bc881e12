/*
 * Keeps the list of waiting presents and the number on the home badge in step with the server.
 * Listing replaces the list; receiving only lowers the badge.
 */
#include "api/endpoints/PresentRequests.h"

#include "api/client/AnswerChanges.h"
#include "api/userdata/UserBadge.h"

void UserPresentListRequest::OnYarboReceiveData()
{
    Store<UserPresent>().Update(GetResultBody().user_present, true);
}

void UserPresentReceiveRequest::OnYarboReceiveData()
{
    const int received = static_cast<int>(GetResultBody().changes->reward.size());
    if (received == 0)
        return;
    const int waiting = ServerObverver::UserBadge::Badge.Get()->presentCount;
    // Kept at 0 or above: 5 waiting and 2 received leave 3, but 1 waiting and 2 received leave 0.
    Store<UserBadge>().UpdateHomeBadge({.presentCount = std::max(waiting - received, 0)});
}

/*
 * Compares members with the player's stored favourite, and changes that favourite after a
 * question. Change does the asking and the request; ForceChangeFavoriteMember builds on it and
 * leaves for my page.
 */
#include "popup/member/FavoriteMember.h"

#include "api/endpoints/ProfileRequests.h"
#include "api/userdata/Store.h"
#include "api/userdata/UserInfo.h"
#include "popup/member/MemberConfirmPopups.h"
#include "rules/MemberUtil.h"
#include "shell/YarboManager.h"
#include "shell/contexts/HomeContexts.h"
#include "shell/page/OpenPage.h"

bool FavoriteMember::Is(int memberId)
{
    return Store<UserInfo>().user->favoriteMemberId == memberId;
}

bool FavoriteMember::IsGone()
{
    // The tutorial test comes first and ends it with false. After the tutorial, an empty list of
    // current members counts as gone too.
    return Store<UserInfo>().IsCompleteTutorial() && std::ranges::none_of(MemberUtil::GetCurrentMemberIds(), Is);
}

Task<bool> FavoriteMember::Change(int memberId)
{
    if (Is(memberId))
    {
        co_await FavoriteMemberChangeAgainPopup::ShowFavoriteMEmberChangeAgainPopup(memberId);
        co_return false;
    }
    if (!co_await FavoriteMemberChangePopup::ShowFavoriteMemberChangePopup(memberId, false))
        co_return false;
    co_return (co_await ProfileEditMemberRequest().Post({.favoriteMemberId = memberId})).ok;
}

Task<> FavoriteMember::ForceChangeFavoriteMember(int memberId)
{
    if (!co_await Change(memberId))
        co_return;
    // Reached only when the server took the change; after a no or a failed request, blockBack
    // stays as it is.
    YarboManager::Instance()->blockBack = false;
    OpenPage(MyPageSceneContext{});
}

#include "home/mypage/DisplayMembers.h"

#include "api/endpoints/ProfileRequests.h"
#include "api/userdata/UserInfo.h"
#include "core/util/Door.h"
#include "rules/MemberUtil.h"
#include "rules/MypageLines.h"

inline Door<Task<std::optional<std::vector<int>>>(std::vector<int> memberIds)> askForMembers("askForMembers");

std::vector<int> DisplayMembers::Current()
{
    const UserModel& user = *Store<UserInfo>().user;
    const std::vector<int> current = MemberUtil::GetCurrentMemberIds();
    std::vector<int> ids = user.displayMemberIds;
    std::erase_if(ids, [&](int id) { return !std::ranges::count(current, id); });
    return ids.empty() ? std::vector{user.favoriteMemberId} : ids;
}

const DTOMypageCharacter* DisplayMembers::PickLine(int shownMemberId)
{
    std::vector<int> candidates = Current();
    if (candidates.size() > 1)
        std::erase(candidates, shownMemberId);
    if (const DTOMypageCharacter* line = MypageLines().FindMypageTargetMember(std::move(candidates)))
        return line;
    return MypageLines::FindMypageTargetMember(Store<UserInfo>().user->favoriteMemberId);
}

Task<bool> DisplayMembers::Choose()
{
    const auto chosen = co_await askForMembers(Store<UserInfo>().user->displayMemberIds);
    co_return chosen && (co_await UserMemberSelectRequest().Post({.displayMemberIds = *chosen})).ok;
}

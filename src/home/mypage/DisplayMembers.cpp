/*
 * Works out which members may appear on my page and what one of them says, from the player's
 * stored choice. Current drops members who are no longer available, PickLine builds on it, and
 * Choose sends a new choice to the server.
 */
#include "home/mypage/DisplayMembers.h"

#include "api/endpoints/ProfileRequests.h"
#include "api/userdata/UserInfo.h"
#include "masterdata/tables/Message.h"
#include "popup/member/MemberSelectPopup.h"
#include "rules/MemberUtil.h"
#include "rules/MypageLines.h"

std::vector<int> DisplayMembers::Current()
{
    const UserModel& user = *Store<UserInfo>().user;
    const std::vector<int> current = MemberUtil::GetCurrentMemberIds();
    std::vector<int> ids = user.displayMemberIds;
    // A choice of 1, 2 and 3 with current members 1 and 3 gives 1 and 3, in the chosen order.
    std::erase_if(ids, [&](int id) { return !std::ranges::count(current, id); });
    return ids.empty() ? std::vector{user.favoriteMemberId} : ids;
}

const DTOMypageCharacter* DisplayMembers::PickLine(int shownMemberId)
{
    std::vector<int> candidates = Current();
    // With 4 and 7 and 4 shown, only 7 is left. A single candidate is kept even when shown, or
    // nobody could speak.
    if (candidates.size() > 1)
        std::erase(candidates, shownMemberId);
    if (const DTOMypageCharacter* line = MypageLines().FindMypageTargetMember(std::move(candidates)))
        return line;
    return MypageLines::FindMypageTargetMember(Store<UserInfo>().user->favoriteMemberId);
}

Task<bool> DisplayMembers::Choose()
{
    const auto chosen =
        co_await Ask<MemberSelectPopup>({.selectMemberIds = Store<UserInfo>().user->displayMemberIds,
                                         .message = Message(Msg::COMMON_TXT_SET_MEMBERS_BELOW),
                                         .mustSelectMessage = Message(Msg::COMMON_TXT_SELECT_AT_LEAST_ONE_MEMBER),
                                         .notice = Message(Msg::COMMON_TXT_MULTIPLE_MEMBERS_SELECTION),
                                         .selectToClose = false,
                                         .mustSelect = true,
                                         .multiSelect = true});
    // Without a choice the request is not sent and the result is false.
    co_return chosen && (co_await UserMemberSelectRequest().Post({.displayMemberIds = *chosen})).ok;
}

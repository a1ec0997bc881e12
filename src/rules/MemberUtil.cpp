/*
 * Sorts the members of the master table by the clock and by what the player's stores hold. Small
 * predicates on a row form the conditions, and one helper runs such a condition over the released
 * members and gathers their ids. No result is kept here: each call reads the clock anew.
 */
#include "rules/MemberUtil.h"

#include "api/userdata/UserCard.h"
#include "api/userdata/UserStoryMember.h"
#include "api/userdata/UserVoice.h"
#include "core/util/GameClock.h"
#include "masterdata/Constant.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/Member.h"

namespace
{

bool IsCurrent(const DTOMember& member)
{
    return DateUtil::IsBetween(member.releaseAt, member.endAt, GameClock::Now());
}

bool HasCardOf(const DTOMember& member)
{
    return !Store<UserCard>().FindAllByMemberId(member.id).empty();
}

bool HasCollectionOf(const DTOMember& member)
{
    if (IsCurrent(member))
        return true;
    // A former member counts once the stories read reach the tutorial's number, where a lacking
    // record stands for 0 read. Failing that, one card or one voice is enough.
    const auto stories = Store<UserStoryMember>().GetByMemberId(member.id);
    return (stories ? std::ssize(stories->readStoryIds) : 0) >= Constant::TUTORIAL_STORY_NUM() || HasCardOf(member) ||
           !Store<UserVoice>().GetByMemberId(member.id).empty();
}

// A plain function pointer accepts named predicates, and lambdas only if they capture nothing.
std::vector<int> ReleasedIdsWhere(bool (*condition)(const DTOMember&))
{
    std::vector<int> ids;
    for (const DTOMember* member : MemberUtil::GetReleaseMembers())
        if (condition(*member))
            ids.push_back(member->id);
    return ids;
}

} // namespace

std::vector<const DTOMember*> MemberUtil::GetReleaseMembers()
{
    return AllWhere(Master<MemberMasterAccessor>().All(), [now = GameClock::Now()](const DTOMember& member)
                    { return DateUtil::StringToDateTime(member.releaseAt) <= now; });
}

std::vector<const DTOMember*> MemberUtil::GetCurrentMembers()
{
    return AllWhere(Master<MemberMasterAccessor>().All(), IsCurrent);
}

std::vector<int> MemberUtil::GetCurrentMemberIds()
{
    return ReleasedIdsWhere(IsCurrent);
}

std::vector<int> MemberUtil::GetHasntCarTransferdMemberIds()
{
    // Members still to come are not in the released list, so "not current" leaves those whose end
    // has passed.
    return ReleasedIdsWhere([](const DTOMember& member) { return !IsCurrent(member) && !HasCardOf(member); });
}

std::vector<int> MemberUtil::GetHasCollectionMemberIds()
{
    return ReleasedIdsWhere(HasCollectionOf);
}

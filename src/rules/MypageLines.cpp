/*
 * Chooses a line by the member and the furthest story of his that the player has read. The object
 * keeps a list of members and an index into it: the overload that takes a list replaces both and
 * starts at a random place, and GetTarget steps on from there. Asking for a single member leaves
 * that state alone.
 */
#include "rules/MypageLines.h"

#include "api/userdata/UserStoryMember.h"
#include "engine/base/Random.h"
#include "masterdata/Master.h"
#include "masterdata/tables/LoveStory.h"
#include "masterdata/tables/MypageCharacter.h"

namespace
{
/// The story of the highest serial number that the player has read; 0 when there is none.
int LatestReadStory(int memberId)
{
    const auto stories = Store<UserStoryMember>().GetByMemberId(memberId);
    if (!stories || stories->readStoryIds.empty())
        return 0;
    const auto& table = Master<LoveStoryMasterAccessor>().Find(memberId);
    const DTOLoveStory* latest = nullptr;
    for (const int storyId : stories->readStoryIds)
    {
        const DTOLoveStory* story = table.Find(storyId); // the player may have read what the tables no longer have
        // The serial number decides, not the id or the order of reading; on a tie the story met
        // first stays.
        if (story && (!latest || story->serialNumber > latest->serialNumber))
            latest = story;
    }
    return latest ? latest->id : 0;
}
} // namespace

const DTOMypageCharacter* MypageLines::FindMypageTargetMember(int memberId)
{
    return Master<MypageCharacterMasterAccessor>().FindLine(memberId, LatestReadStory(memberId));
}

const DTOMypageCharacter* MypageLines::FindMypageTargetMember(std::vector<int> memberIds)
{
    memberList = std::move(memberIds);
    targetIndex = static_cast<std::size_t>(Random::Int(0, static_cast<int>(memberList.size())));
    return memberList.empty() ? nullptr : FindMypageTargetMember(memberList[targetIndex]);
}

const DTOMypageCharacter* MypageLines::GetTarget()
{
    if (memberList.empty())
        return nullptr;
    // Wraps around: with three members, index 2 is followed by 0. The empty list has to return
    // earlier, since a remainder by 0 is undefined.
    targetIndex = (targetIndex + 1) % memberList.size();
    return FindMypageTargetMember(memberList[targetIndex]);
}

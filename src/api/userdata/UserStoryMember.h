#pragma once

#include "api/userdata/MergedLocalData.h"

/// Which of a member's stories the player may read and has read: his love stories, or those as a boyfriend.
struct UserStoryMemberModel : Record
{
    std::string userId;
    int memberId = 0;
    std::vector<int> readStoryIds;
    std::vector<int> releasedStoryIds;
    FIELDS(Record, userId, memberId, readStoryIds, releasedStoryIds)
};

class UserStoryMember : public MergedLocalData<&UserStoryMemberModel::memberId>
{
public:
    /// Null when there is none.
    Row<UserStoryMemberModel> GetByMemberId(int memberId) const { return map.Find(memberId); }

    bool IsStoryRead(int memberId, int storyId) const
    {
        const auto stories = GetByMemberId(memberId);
        return stories && std::ranges::count(stories->readStoryIds, storyId) > 0;
    }
};

/// The stories as a boyfriend.
class UserStoryKareshi : public UserStoryMember
{
};

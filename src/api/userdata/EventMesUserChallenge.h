#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/MergedLocalData.h"

struct DTOEventMesRewardLimitedPoint;

/// Event points that were earned within a term.
struct EventMesUserChallengeModel : BaseEventModel
{
    std::string userId;
    int termId = 0;
    int point = 0;
    std::vector<int> receivedIds; // rewards of the term
    FIELDS(BaseEventModel, userId, termId, point, receivedIds)
};

class EventMesUserChallenge
    : public MergedLocalData<&EventMesUserChallengeModel::eventId, &EventMesUserChallengeModel::termId>
{
public:
    void Update(const Rows<EventMesUserChallengeModel>& list);

    int GetTermPoint(int eventId, int termId) const;
    std::vector<int> GetTermReceivedIds(int eventId, int termId) const;

    /// Whether rewards of the term are left, reached or not. Always true while none was received.
    bool ExistTermNotCleardRewards(int eventId, int termId) const;

    /// Rewards that the points reach and that were not received yet.
    bool ExistTermRecievableRewards(int eventId, int termId) const;
    int GetRecievableRewardsNum(int eventId) const;

private:
    bool IsRecievable(int eventId, const DTOEventMesRewardLimitedPoint& reward) const;
};

namespace ServerObverver
{
struct EventChallengeBadge
{
    inline static Event<const Rows<EventMesUserChallengeModel>&> UpdateSubject;
};
} // namespace ServerObverver

/*
 * Answers what challenge rewards are waiting or already taken, from the receivable counts and the
 * completion times, and merges new achievement rows into held ones. Kinds that a question does not
 * cover give false or 0.
 */
#include "api/userdata/UserChallenge.h"

#include "core/util/YarboEnum.h"

int UserChallengeAchieveModel::GetChallengeId() const
{
    // The first id that is not 0 wins, in this order. The limited id is the fallback, so a row
    // with no id at all gives 0.
    for (const int challenge : {challengeBeginnerId, challengeCommonId, challengeDailyId})
        if (challenge != 0)
            return challenge;
    return challengeLimitedId;
}

void UserChallenge::Merge(Rows<UserChallengeAchieveModel>& into, const Rows<UserChallengeAchieveModel>& list)
{
    // A known challenge is replaced where it stands, so the order holds, and new ones go to the
    // end. If the list names a challenge twice, the later row wins.
    for (const auto& row : list)
    {
        const auto known =
            std::ranges::find(into, row->GetChallengeId(), [](const auto& held) { return held->GetChallengeId(); });
        if (known != into.end())
            *known = row;
        else
            into.push_back(row);
    }
}

bool UserChallenge::IsReceivableCompleteReward(ChallengeType type) const
{
    switch (type)
    {
    case ChallengeType::DAILY:
        return challenge_receivable.daily_complete > 0;
    case ChallengeType::BEGINNER:
        return challenge_receivable.beginner_complete > 0;
    case ChallengeType::LIMITED:
        return challenge_receivable.limited_complete > 0;
    // COMMON ends here too, as it has no reward for completion.
    default:
        return false;
    }
}

bool UserChallenge::IsReceivedCompleteReward(ChallengeType type) const
{
    switch (type)
    {
    case ChallengeType::DAILY:
        // A completion time that is set means the reward was received.
        return !user_challenge_complete.dailyCompletedAt.empty();
    case ChallengeType::BEGINNER:
        return !user_challenge_complete.beginnerCompletedAt.empty();
    case ChallengeType::LIMITED:
        return !user_challenge_complete.limitedCompletedAt.empty();
    default:
        return false;
    }
}

int UserChallenge::GetReceivableChallengeNum(ChallengeType type) const
{
    const ChallengeReceivableModel& counts = challenge_receivable;
    switch (type)
    {
    case ChallengeType::DAILY:
        // The completion reward counts along with the single ones: 1 and 3 give 4.
        return counts.daily_complete + counts.daily;
    case ChallengeType::BEGINNER:
        return counts.beginner_complete + counts.beginner;
    case ChallengeType::COMMON:
        return counts.common;
    case ChallengeType::LIMITED:
        return counts.limited_complete + counts.limited;
    default:
        return 0;
    }
}

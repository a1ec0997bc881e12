#pragma once

#include "api/userdata/Row.h"
#include "api/userdata/Store.h"

enum class ChallengeType : int;

/// The player's progress in one challenge, which is named by one of the four ids.
struct UserChallengeAchieveModel : Record
{
    int challengeBeginnerId = 0;
    int challengeCommonId = 0;
    int challengeDailyId = 0;
    int challengeLimitedId = 0;
    int currentStep = 0;
    int receivedStep = 0;
    int achieveValue = 0;
    FIELDS(Record, challengeBeginnerId, challengeCommonId, challengeDailyId, challengeLimitedId, currentStep,
           receivedStep, achieveValue)

    int GetChallengeId() const;
};

/// When the reward for completing all challenges of a kind was received; empty until then.
struct UserChallengeCompleteModel : Record
{
    std::string userId;
    std::string dailyCompletedAt;
    std::string beginnerCompletedAt;
    std::string limitedCompletedAt;
    FIELDS(Record, userId, dailyCompletedAt, beginnerCompletedAt, limitedCompletedAt)
};

/// How many rewards of challenges can be received.
struct ChallengeReceivableModel : Record
{
    int beginner = 0;
    int common = 0;
    int daily = 0;
    int limited = 0;
    int beginner_complete = 0;
    int daily_complete = 0;
    int limited_complete = 0;
    FIELDS(Record, beginner, common, daily, limited, beginner_complete, daily_complete, limited_complete)
};

class UserChallenge
{
public:
    // Progress by kind, in the order in which the server first told of it.
    Rows<UserChallengeAchieveModel> user_challenge_achieve_beginner;
    Rows<UserChallengeAchieveModel> user_challenge_achieve_common;
    Rows<UserChallengeAchieveModel> user_challenge_achieve_daily;
    Rows<UserChallengeAchieveModel> user_challenge_achieve_limited;

    // Both read as all zeros and empty texts until the server told of them.
    UserChallengeCompleteModel user_challenge_complete;
    ChallengeReceivableModel challenge_receivable;

    /// Takes the four lists of an answer.
    template<class Response>
    void UpdateAchieve(const Response& response)
    {
        Merge(user_challenge_achieve_beginner, response.user_challenge_achieve_beginner);
        Merge(user_challenge_achieve_common, response.user_challenge_achieve_common);
        Merge(user_challenge_achieve_daily, response.user_challenge_achieve_daily);
        Merge(user_challenge_achieve_limited, response.user_challenge_achieve_limited);
    }
    void UpdateComplete(UserChallengeCompleteModel row) { user_challenge_complete = std::move(row); }
    void UpdateReceivable(ChallengeReceivableModel row) { challenge_receivable = std::move(row); }

    bool IsReceivableCompleteReward(ChallengeType type) const;
    bool IsReceivedCompleteReward(ChallengeType type) const;
    int GetReceivableChallengeNum(ChallengeType type) const;

private:
    static void Merge(Rows<UserChallengeAchieveModel>& into, const Rows<UserChallengeAchieveModel>& list);
};

#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/UserChallenge.h"

struct ChallengeCommonResponse : BaseYarboResponse
{
    Rows<UserChallengeAchieveModel> user_challenge_achieve_beginner;
    Rows<UserChallengeAchieveModel> user_challenge_achieve_common;
    Rows<UserChallengeAchieveModel> user_challenge_achieve_daily;
    Rows<UserChallengeAchieveModel> user_challenge_achieve_limited;
    UserChallengeCompleteModel user_challenge_complete;
    ChallengeReceivableModel challenge_receivable;
    std::string receivedType; // a ChallengeType's name
    int receivedNum = 0;      // rewards
    FIELDS(BaseYarboResponse, user_challenge_achieve_beginner, user_challenge_achieve_common,
           user_challenge_achieve_daily, user_challenge_achieve_limited, user_challenge_complete, challenge_receivable,
           receivedType, receivedNum)
};

struct ChallengeInfoPost : BaseYarboPostBody
{
    int eventId = 0; // 0: the challenges outside events
    FIELDS(BaseYarboPostBody, eventId)
};

class ChallengeInfoRequest
    : public BaseYarboStandardRequest<"api/challenge/info", ChallengeInfoPost, ChallengeCommonResponse>
{
    void OnYarboReceiveData() override;
};

struct ChallengeReceivePost : BaseYarboPostBody
{
    std::string challengeType; // a ChallengeType's name
    std::vector<int> challengeDetailIds;
    FIELDS(BaseYarboPostBody, challengeType, challengeDetailIds)
};

/// Receives the rewards of challenges.
class ChallengeReceiveRequest
    : public BaseYarboStandardRequest<"api/challenge/receive", ChallengeReceivePost, ChallengeCommonResponse>
{
    void OnYarboReceiveData() override;
};

struct ChallengeCompletePost : BaseYarboPostBody
{
    std::string challengeType; // a ChallengeType's name
    int termId = 0;
    FIELDS(BaseYarboPostBody, challengeType, termId)
};

/// Receives the reward for completing all challenges of a kind.
class ChallengeCompleteRequest
    : public BaseYarboStandardRequest<"api/challenge/complete", ChallengeCompletePost, ChallengeCommonResponse>
{
public:
    /// Takes what was received off the badge. Gives the badge's counts, or zeros when the game knows no such kind.
    static ChallengeReceivableModel UpdateChallengeReceivableBadge(const ChallengeCommonResponse& response);

private:
    void OnYarboReceiveData() override;
};

/// The player follows the game's messaging account, which is a challenge.
class SnsLineFollowRequest
    : public BaseYarboStandardRequest<"api/sns/follow/line", BaseYarboPostBody, ChallengeCommonResponse>
{
    void OnYarboReceiveData() override;
};

/// The requests of the challenge popups:
///
///     auto request = ChallengeRequestFactory::CreateChallengeReceiveRequest(0);
///     request.requestBody = {.challengeType = "DAILY", .challengeDetailIds = {1, 2}};
///     const auto received = co_await request.Post();
struct ChallengeRequestFactory
{
    /// 0 is for the challenges outside events.
    static ChallengeInfoRequest CreateChallengeInfoRequest(int eventId);
    /// The rewards are received in the same way in every event.
    static ChallengeReceiveRequest CreateChallengeReceiveRequest(int eventId);
};

/*
 * Keeps two places in step after each challenge call: the UserChallenge store with its receivable
 * counts, and the badge that shows them. The info answer brings fresh counts for both. After a
 * receive or complete, the new count is worked out here: the old count is read from the store,
 * reduced on the badge, and the badge's counts are then copied back to the store. That order
 * matters, because the subtraction needs the old count.
 */
#include "api/endpoints/ChallengeRequests.h"

#include "api/endpoints/Notices.h"
#include "api/userdata/UserBadge.h"
#include "core/util/YarboEnum.h"

namespace
{
/// Nothing when the game knows no such kind.
std::optional<ChallengeType> ReceivedType(const ChallengeCommonResponse& body)
{
    // EnumValue looks the name up among the enum's members and gives a plain value, hence the cast
    // back.
    const auto type = EnumValue(EnumMembers(ChallengeType()), body.receivedType);
    return type ? std::optional(static_cast<ChallengeType>(*type)) : std::nullopt;
}

int Receivable(ChallengeType type)
{
    const ChallengeReceivableModel& counts = Store<UserChallenge>().challenge_receivable;
    switch (type)
    {
    case ChallengeType::DAILY:
        return counts.daily;
    case ChallengeType::BEGINNER:
        return counts.beginner;
    case ChallengeType::COMMON:
        return counts.common;
    case ChallengeType::LIMITED:
        return counts.limited;
    default:
        return 0;
    }
}

// COMMON has no complete count, so it falls to the default and gives 0.
int ReceivableComplete(ChallengeType type)
{
    const ChallengeReceivableModel& counts = Store<UserChallenge>().challenge_receivable;
    switch (type)
    {
    case ChallengeType::DAILY:
        return counts.daily_complete;
    case ChallengeType::BEGINNER:
        return counts.beginner_complete;
    case ChallengeType::LIMITED:
        return counts.limited_complete;
    default:
        return 0;
    }
}

// Returns a copy, so later badge changes don't alter what the caller holds.
ChallengeReceivableModel BadgeCounts()
{
    return *ServerObverver::UserBadge::ChallengeReceivable.Get();
}
} // namespace

void ChallengeInfoRequest::OnYarboReceiveData()
{
    const ChallengeCommonResponse& body = GetResultBody();
    Store<UserChallenge>().UpdateAchieve(body);
    Store<UserChallenge>().UpdateComplete(body.user_challenge_complete);
    Store<UserChallenge>().UpdateReceivable(body.challenge_receivable);
    Store<UserBadge>().UpdateChallengeReceivable(body.challenge_receivable);
}

void ChallengeReceiveRequest::OnYarboReceiveData()
{
    const ChallengeCommonResponse& body = GetResultBody();
    Store<UserChallenge>().UpdateAchieve(body);
    const auto type = ReceivedType(body);
    // With 5 daily rewards waiting and 2 received, the badge gets 3. With 1 waiting and 2
    // received, max stops it at 0 instead of -1.
    if (type)
        Store<UserBadge>().SetChallengeReceivable(*type, std::max(Receivable(*type) - body.receivedNum, 0));
    Store<UserChallenge>().UpdateReceivable(type ? BadgeCounts() : ChallengeReceivableModel());
    // Published last, so listeners find the stores updated. It carries the kind that was asked
    // for, not receivedType.
    Messages<MissionClearNotice>().Publish({requestBody.challengeType});
}

void ChallengeCompleteRequest::OnYarboReceiveData()
{
    const ChallengeCommonResponse& body = GetResultBody();
    Store<UserChallenge>().UpdateAchieve(body);
    Store<UserChallenge>().UpdateComplete(body.user_challenge_complete);
    // The argument is evaluated first, so the helper still reads the old counts from the store
    // before UpdateReceivable replaces them.
    Store<UserChallenge>().UpdateReceivable(UpdateChallengeReceivableBadge(body));
}

ChallengeReceivableModel
ChallengeCompleteRequest::UpdateChallengeReceivableBadge(const ChallengeCommonResponse& response)
{
    const auto type = ReceivedType(response);
    if (!type)
        return {};
    // Works like the receive, but on the complete counts: 1 waiting and 1 received leaves 0.
    Store<UserBadge>().SetCompleteChallengeReceivable(*type,
                                                      std::max(ReceivableComplete(*type) - response.receivedNum, 0));
    return BadgeCounts();
}

void SnsLineFollowRequest::OnYarboReceiveData()
{
    const ChallengeCommonResponse& body = GetResultBody();
    Store<UserChallenge>().UpdateAchieve(body);
    // Without common challenges in the answer, both the count and the badge keep their values.
    if (body.user_challenge_achieve_common.empty())
        return;
    const int receivable = static_cast<int>(body.user_challenge_achieve_common.size()) + 1;
    // The count is set here directly and the same number goes to the badge, so the two agree.
    Store<UserChallenge>().challenge_receivable.common = receivable;
    Store<UserBadge>().SetChallengeReceivable(ChallengeType::COMMON, receivable);
}

ChallengeInfoRequest ChallengeRequestFactory::CreateChallengeInfoRequest(int eventId)
{
    ChallengeInfoRequest request;
    request.requestBody.eventId = eventId;
    return request;
}

// The body is left empty; the caller has to fill in challengeType and challengeDetailIds before
// posting.
ChallengeReceiveRequest ChallengeRequestFactory::CreateChallengeReceiveRequest(int /*eventId*/)
{
    return {};
}

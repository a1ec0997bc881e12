#pragma once

#include "core/corelib/DateTime.h"

#include <string>
#include <vector>

enum class ChallengeType : int;
struct BaseDTOChallengeContent;

/// The rules of challenges. A namespace, so that the home room can add their jumps.
namespace ChallengeUtil
{

enum class ChallengeStatus : int
{
    NOT_ACHIEVED = 1,
    ACHIEVED_NOT_RECEIVED = 2,
    ACHIEVED_RECEIVED = 3,
};

/// A challenge at the step whose reward the player gets next; at its last one when he has them all.
struct ChallengeData
{
    ChallengeType type{};
    int challengeId = 0;
    int challengeDetailId = 0;
    std::string rewardsStr;
    std::string condition;
    int progressCount = 0;
    int progressMaxCount = 0;
    int currentStep = 0; // the highest that he has achieved
    int receivedStep = 0;
    int lastStep = 0;
    const BaseDTOChallengeContent* dtoChallengeContent = nullptr;

    bool IsReceivable() const { return progressCount >= progressMaxCount && receivedStep < currentStep; }
    bool IsAllStepComplete() const { return currentStep == lastStep; }
    bool IsAllStepRewardsReceived() const { return receivedStep == lastStep; }
    ChallengeStatus GetStatus() const;
    /// The higher, the further up it is listed.
    int GetSortPriority() const;
    std::string GetDescription() const;
};

/// Those of a kind that run now: the receivable ones first, the finished ones last.
std::vector<ChallengeData> GetChallengeDataList(ChallengeType type);

/// What there is to do, with the challenge's condition and the count to reach. Empty when the condition names nothing
/// that the player could know.
std::string ConvertedDescription(const BaseDTOChallengeContent& challengeContent, const std::string& condition,
                                 int value);

/// Where a challenge is played, as a jump string. A story's challenge leads to the member whose story it is.
std::string GetJump(const ChallengeData& data);
/// Fills "[:eventId]", and "[:condition0]", "[:condition1]" ... with the pieces of the condition between its "-".
std::string GetConvertedTransitionStr(std::string transition, const std::string& condition, int eventId);

/// When those of a kind end or begin anew; the zero date when they never do.
DateTime GetEndTime(ChallengeType challengeType);

} // namespace ChallengeUtil

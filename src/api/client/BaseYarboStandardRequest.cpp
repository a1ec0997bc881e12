/*
 * Takes what came with an answer into the stores and then tells of it, unless the answer is about
 * another player.
 */
#include "api/client/BaseYarboStandardRequest.h"

#include "api/client/AnswerChanges.h"
#include "core/util/StringUtil.h"
#include "masterdata/DateUtil.h"

namespace
{
bool IsOtherUserData(const std::string& playerId)
{
    // Without a known user, or with a blank id on either side, the answer counts as the player's
    // own.
    const auto user = Store<UserInfo>().user;
    return user && !StringUtil::IsBlank(user->id) && !StringUtil::IsBlank(playerId) && user->id != playerId;
}
} // namespace

bool ReceiveYarboResponse(BaseYarboResponse& response, const ResponseCommonData& common, const std::string& playerId)
{
    if (IsOtherUserData(playerId))
        return false;
    response.t = DateUtil::StringToDateTime(common.t);
    // Stores first, so that whoever hears the notices finds them filled.
    response.changes->UpdateRewardData();
    response.changes->NotifyRewardConverted();
    response.changes->NotifyAchievedChallenge();
    return true;
}

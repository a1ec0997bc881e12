/*
 * Stores the draw counts after every gacha call, and the list of gachas after an info call. A
 * plain draw also publishes a notice; the retry draw and its commit do not.
 */
#include "api/endpoints/GachaRequests.h"

#include "api/endpoints/Notices.h"
#include "core/util/Constants.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Gacha.h"

void GachaInfoRequest::OnYarboReceiveData()
{
    const GachaInfoResponseData& body = GetResultBody();
    Store<UserGachaCount>().Update(body.user_gacha_count, false); // first: the gachas are worked out with it
    Store<UserGacha>().Update(body.gacha, true);
}

void GachaDrawRequest::OnYarboReceiveData()
{
    Store<UserGachaCount>().Update(GetResultBody().user_gacha_count, false);
    // Find gives null for an id that the master data lacks; the notice then goes out with an empty
    // gachaType.
    const DTOGacha* gacha = Master<GachaMasterAccessor>().Find(requestBody.gachaId);
    // Most of the notice comes from what was posted, as the answer holds only counts. They are
    // stored before this, so a listener that reads the store finds the new ones.
    Messages<GachaDrawNotice>().Publish({
        .gachaType = gacha ? gacha->type : std::string(),
        .gachaId = requestBody.gachaId,
        .isPaid = requestBody.consumeRewardTypeId == static_cast<int>(Constants::RewardType::CURRENCY),
        .times = requestBody.timesForLog,
    });
}

void GachaRetryDrawRequest::OnYarboReceiveData()
{
    Store<UserGachaCount>().Update(GetResultBody().user_gacha_count, false);
}

void GachaRetryCommitRequest::OnYarboReceiveData()
{
    Store<UserGachaCount>().Update(GetResultBody().user_gacha_count, false);
}

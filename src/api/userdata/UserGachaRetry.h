/*
 * Describes a gacha draw that can be repeated: what it consumed and the rewards it gave, with one
 * retry row filed under each gacha id. Rows go in through CreateMapData and come out of the master
 * id map.
 */
#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/BaseLocalData.h"

struct RewardDataModel : BaseEventModel
{
    int masterId = 0;
    int multipleNumber = 0;
    int number = 0;
    int reasonId = 0;
    int relationId = 0;
    int type = 0; // Constants::RewardType
    FIELDS(BaseEventModel, masterId, multipleNumber, number, reasonId, relationId, type)
};

/// A draw that may be done again.
struct UserGachaRetryModel : Record
{
    std::string userId;
    int gachaId = 0;
    int gachaDetailId = 0;
    int consumeRewardTypeId = 0;
    std::string consumeData;
    std::vector<RewardDataModel> rewardData;
    std::string transactionId;
    FIELDS(Record, userId, gachaId, gachaDetailId, consumeRewardTypeId, consumeData, rewardData, transactionId)
};

/// One for each gacha, found by GetByMasterId(gachaId).
class UserGachaRetry : public BaseLocalData<UserGachaRetryModel>
{
public:
    // CreateMapData fills only the master id map, so the full list has to be read from there.
    const Rows<UserGachaRetryModel>& All() const override { return masterDataIdMap.All(); }

protected:
    void CreateMapData(const Rows<UserGachaRetryModel>& list) override;
};

/*
 * Describes a present, with its reward and its times kept as text, and the store for such
 * presents. The store adds only the choice of key to what BaseLocalData does.
 */
#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/BaseLocalData.h"

/// A present that waits in the box or was taken from it.
struct UserPresentModel : BaseEventModel
{
    std::string userId;
    std::string userPresentId;
    int reasonId = 0;
    std::string message;
    int campaignId = 0;
    int rewardTypeId = 0; // Constants::RewardType
    int masterId = 0;
    int relationId = 0;
    int rewardNumber = 0;
    std::string rewardAddedAt;
    std::string receivedAt;
    std::string expiredAt;
    std::string createdAt;
    FIELDS(BaseEventModel, userId, userPresentId, reasonId, message, campaignId, rewardTypeId, masterId, relationId,
           rewardNumber, rewardAddedAt, receivedAt, expiredAt, createdAt)
};

class UserPresent : public BaseLocalData<UserPresentModel>
{
protected:
    // Two presents with the same masterId and rewardNumber keep separate entries, since neither is
    // part of the key.
    void CreateMapData(const Rows<UserPresentModel>& list) override;
};

#pragma once

#include "controls/sprites/SpriteLoader.h"

/// Begins to load the bare picture of a reward, without frame or count.
inline void ShowRewardPicture(Ptr<Image> image, Constants::RewardType rewardType, int masterId, int eventId = 0)
{
    sprites::LoaderReward::LoaderRewardData reward;
    reward.rewardType = rewardType;
    reward.masterId = masterId;
    reward.eventId = eventId;
    SpriteLoader::reward.LoadIconUnitImage(reward, std::move(image)).Forget();
}

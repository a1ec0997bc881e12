/*
 * Declares the calls by which an icon opens details and tooltips, so that the icon's code needs no
 * include of what shows them. The doors are inline variables, so all files that include them share
 * the same objects.
 */
#pragma once

#include "core/util/Constants.h"
#include "core/util/Door.h"
#include "core/util/YarboEnum.h"
#include "rules/DataConvertUtil.h"

class IconUnitComponent;

/// What a long tap on an icon opens.
namespace IconDoors
{
// Details need only ids, a level and a status, while the tooltips below also take the icon itself.
inline Door<Task<>(int cardId, DisplayStatusType statusType)> cardDetail{"IconDoors::cardDetail"};
inline Door<Task<>(int accessoryId, int level, DisplayStatusType statusType, std::string userAccessoryId)>
    accessoryDetail{"IconDoors::accessoryDetail"};

inline Door<Task<>(Ptr<IconUnitComponent> icon, DataConvertUtil::RewardData reward)> rewardTooltip{
    "IconDoors::rewardTooltip"};
inline Door<Task<>(Constants::RewardType rewardType, std::string imageId, Ptr<IconUnitComponent> icon, int eventId,
                   int prizeType, std::string lotReward)>
    eventItemTooltip{"IconDoors::eventItemTooltip"};
inline Door<Task<>(Ptr<IconUnitComponent> icon, std::string name, std::string description, std::string imagePath)>
    packTooltip{"IconDoors::packTooltip"};
} // namespace IconDoors

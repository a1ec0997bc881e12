#include "api/userdata/AccessoryUtil.h"

#include "api/userdata/UserAccessory.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Accessory.h"
#include "masterdata/tables/AccessoryGrowth.h"
#include "masterdata/tables/AccessoryMaxlevel.h"

AccessoryUtil::AccessoryStatusData AccessoryUtil::GetStatus(const UserAccessoryModel* userAccessory)
{
    return userAccessory ? GetStatus(userAccessory->accessoryId, userAccessory->level) : AccessoryStatusData();
}

AccessoryUtil::AccessoryStatusData AccessoryUtil::GetStatus(int accessoryId, int level)
{
    const DTOAccessory& accessory = Master<AccessoryMasterAccessor>().Require(accessoryId);
    const DTOAccessoryGrowth& growth = Master<AccessoryGrowthMasterAccessor>().Require(accessory.growthType);
    const StatusGrowth rule{{growth.range1, growth.range2, growth.range3, growth.range4, growth.range5},
                            Master<AccessoryMaxlevelMasterAccessor>().GetAccessoryMaxLevel(accessory.rarity)};
    return rule.At(level, {accessory.hpMin, accessory.attackMin, accessory.guardMin},
                   {accessory.hpMax, accessory.attackMax, accessory.guardMax});
}

std::string AccessoryUtil::InSlot(const std::vector<std::string>& userAccessoryIds, int index)
{
    const std::size_t slot = index == 0 ? 0 : 1;
    return slot < userAccessoryIds.size() ? userAccessoryIds[slot] : std::string();
}

#pragma once

#include "api/userdata/StatusGrowth.h"

#include <string>
#include <vector>

struct UserAccessoryModel;

/// The rules of accessories.
struct AccessoryUtil
{
    using AccessoryStatusData = StatusGrowth::Status;

    /// All zeros for no accessory (null).
    static AccessoryStatusData GetStatus(const UserAccessoryModel* userAccessory);
    static AccessoryStatusData GetStatus(int accessoryId, int level);

    /// The accessory in a card's slot 0 or 1; empty when the slot is.
    static std::string InSlot(const std::vector<std::string>& userAccessoryIds, int index);
};

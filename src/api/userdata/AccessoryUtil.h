#pragma once

#include "api/userdata/LevelProgress.h"
#include "api/userdata/StatusGrowth.h"

#include <string>
#include <vector>

struct DTOAccessoryPassiveskill;
struct UserAccessoryModel;
enum class AccessorySortType : int;

/// The rules of accessories.
struct AccessoryUtil
{
    using AccessoryStatusData = StatusGrowth::Status;

    /// All zeros for no accessory (null).
    static AccessoryStatusData GetStatus(const UserAccessoryModel* userAccessory);
    static AccessoryStatusData GetStatus(int accessoryId, int level);
    static AccessoryStatusData GetMinStatus(int accessoryId);
    static AccessoryStatusData GetMaxStatus(int accessoryId);

    using ExpData = LevelProgress;
    static ExpData GetExpData(const UserAccessoryModel& userAccessory);
    /// Of a total experience, by the level table alone.
    static ExpData GetExpData(int exp);
    static int GetMaxLevel(int accessoryId);
    /// The experience that it lacks to its highest level.
    static int GetMaxNeedExp(const UserAccessoryModel& userAccessory);

    struct PassiveSkillData
    {
        int level = 0;                                   // from which it works
        const DTOAccessoryPassiveskill* skill = nullptr; // never null
    };
    /// All that it can have; there may be none.
    static std::vector<PassiveSkillData> ConvertPassiveSkill(int accessoryId);
    /// Those that work at the level.
    static std::vector<PassiveSkillData> GetPassiveSkillData(int accessoryId, int level);

    /// Empty for a value that has no name.
    static std::string GetSortName(AccessorySortType sortType);

    /// The accessory in a card's slot 0 or 1; empty when the slot is.
    static std::string InSlot(const std::vector<std::string>& userAccessoryIds, int index);
};

#pragma once

#include <vector>

struct UserModel;

/// The player's level as its gauge shows it.
struct UserUtil
{
    struct UserExpData
    {
        int level = 0;
        int exp = 0;     // gained within the level
        int needExp = 0; // that the level needs in all
        int nextLevel = 0;
        int maxLevel = 0;
        int maxStamina = 0;
    };

    /// All 0 without a player. The second is from before the last update.
    static UserExpData GetExpData();
    static UserExpData GetPrevExpData();
    static UserExpData GetExpData(const UserModel& userInfo);
    /// From all the experience ever gained; without maxStamina.
    static UserExpData GetExpData(int exp);

    /// Full gauges of the levels that the last update went through.
    static std::vector<UserExpData> GetExpDataFromPrevToCurrentStepByStep();

    static bool IsMaxLevel(int level);
};

/*
 * Turns a level and total experience into gauge numbers with the help of the user level master
 * table. The public overloads differ in where the two values come from, and Gauge does the
 * arithmetic for them. A level without a row ends in an exception instead of a wrong gauge.
 */
#include "rules/UserUtil.h"

#include "api/userdata/Store.h"
#include "api/userdata/UserInfo.h"
#include "masterdata/Master.h"
#include "masterdata/tables/UserLevel.h"

#include <stdexcept>

namespace
{
const DTOUserLevel& Require(const DTOUserLevel* row)
{
    if (!row)
        throw std::runtime_error("/user/level lacks the player's level");
    return *row;
}

const DTOUserLevel& RowOf(int level)
{
    return Require(Master<UserLevelMasterAccessor>().GetByLevel(level));
}

// Takes exp as the total ever gained. If level 4 starts at 100 and level 5 at 250, then 130 gives
// 30 of 150.
UserUtil::UserExpData Gauge(int level, int exp)
{
    const DTOUserLevel& max = Require(Master<UserLevelMasterAccessor>().GetMaxLevel());
    if (UserUtil::IsMaxLevel(level))
    {
        // The top level has no next row to measure against, so its gauge repeats the last step,
        // full whatever exp is.
        const int lastStep = max.totalExperience - RowOf(max.id - 1).totalExperience;
        return {.level = max.id, .exp = lastStep, .needExp = lastStep, .nextLevel = max.id, .maxLevel = max.id};
    }
    const DTOUserLevel& now = RowOf(level);
    const DTOUserLevel& next = RowOf(level + 1);
    return {.level = level,
            .exp = exp - now.totalExperience,
            .needExp = next.totalExperience - now.totalExperience,
            .nextLevel = next.id,
            .maxLevel = max.id};
}
} // namespace

UserUtil::UserExpData UserUtil::GetExpData()
{
    const auto user = Store<UserInfo>().user;
    return user ? GetExpData(*user) : UserExpData();
}

UserUtil::UserExpData UserUtil::GetPrevExpData()
{
    const auto user = Store<UserInfo>().prevUser;
    return user ? GetExpData(*user) : UserExpData();
}

UserUtil::UserExpData UserUtil::GetExpData(const UserModel& userInfo)
{
    UserExpData data = Gauge(userInfo.level, userInfo.experience);
    data.maxStamina = RowOf(userInfo.level).maxStamina;
    return data;
}

UserUtil::UserExpData UserUtil::GetExpData(int exp)
{
    return Gauge(Require(Master<UserLevelMasterAccessor>().GetByExp(exp)).id, exp);
}

std::vector<UserUtil::UserExpData> UserUtil::GetExpDataFromPrevToCurrentStepByStep()
{
    std::vector<UserExpData> steps;
    const int current = GetExpData().level;
    // Both ends are left out: going from level 3 to 6 yields 4 and 5, from 3 to 4 nothing.
    for (int level = GetPrevExpData().level + 1; level < current; level++)
    {
        UserModel user;
        user.level = level;
        // The total at which the next level starts makes exp equal needExp.
        user.experience = RowOf(level + 1).totalExperience;
        steps.push_back(GetExpData(user));
    }
    return steps;
}

bool UserUtil::IsMaxLevel(int level)
{
    // The row count stands for the top level, which holds while levels run from 1 without gaps.
    return level >= std::ssize(Master<UserLevelMasterAccessor>().All());
}

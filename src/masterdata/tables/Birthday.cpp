/*
 * Works out a player's age from the year and month of birth alone, and maps an age to the spending
 * limit of its group.
 */
#include "masterdata/tables/Birthday.h"

#include "core/util/GameClock.h"
#include "masterdata/Constant.h"

namespace
{
int LastDay(int year, int month)
{
    const auto last = std::chrono::year(year) / month / std::chrono::last;
    if (!last.ok())
        throw std::runtime_error(fmt::format("there is no month {} of the year {}", month, year));
    return static_cast<int>(static_cast<unsigned>(last.day()));
}
} // namespace

int BirthdayMasterAccessor::GetAge(int year, int month)
{
    const DateTime now = GameClock::Now();
    const int birthday = LastDay(year, month);
    // Born in May 2000, a player is still 19 on 30 May 2020 and turns 20 on the 31st.
    const bool hasBirthday = now.Month() > month || (now.Month() == month && now.Day() >= birthday);
    return std::max(now.Year() - year - (hasBirthday ? 0 : 1), 0);
}

int BirthdayMasterAccessor::GetLimitMound(int age)
{
    if (age < Constant::USER_AGE_GROUP_1())
        return Require(CONSTANT_ID_AGE_GROUP_1).limit;
    // An age equal to a bound belongs to the next group.
    if (age < Constant::USER_AGE_GROUP_2())
        return Require(CONSTANT_ID_AGE_GROUP_2).limit;
    return Require(CONSTANT_ID_AGE_GROUP_3).limit;
}

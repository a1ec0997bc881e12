#pragma once

#include <cstdint>
#include <vector>

struct UserAccessoryModel;
struct UserCardModel;

namespace server
{

class Call;

/// The player's stamina with what has come back by now.
int Stamina(Call& call);
/// Refuses when he has less.
void SpendStamina(Call& call, std::int64_t points);
/// May go beyond what comes back by itself; refuses to go beyond the upper limit.
void AddStamina(Call& call, std::int64_t points);

/// The player's. A new level adds its full stamina, up to the upper limit, and is reported.
void AddExperience(Call& call, std::int64_t experience);

/// Experience ends at the highest level that it can have now. A card takes skills that a new level unlocks into its
/// free places. Each gives how many levels were gained.
int AddExperience(UserCardModel& card, std::int64_t experience);
int AddExperience(UserAccessoryModel& accessory, std::int64_t experience);

/// Puts the active skills that it did not have before into its free places.
void TakeUpNewSkills(UserCardModel& card, const std::vector<int>& before);

int MaxLevel(const UserCardModel& card);
int MaxLevel(const UserAccessoryModel& accessory);

/// The experience that it lacks to that level.
int ExperienceTo(const UserCardModel& card, int level);
int ExperienceTo(const UserAccessoryModel& accessory, int level);

} // namespace server

#pragma once

#include "core/util/Constants.h"

/// What the player holds, as the item list shows it.
namespace HeldItems
{

/// The tabs, in their order.
enum class ContentType
{
    ITEM = 0,
    KEY = 1,
    GACHA = 2,
};

struct Entry
{
    Constants::RewardType rewardType{};
    int id = 0;
    int number = 0;
    std::string name;
    std::string description;
    int upperLimit = 0;

    bool operator==(const Entry&) const = default;
};

/// Without what is used up, hidden by its row, or outside its period.
std::vector<Entry> List(ContentType tab);

} // namespace HeldItems

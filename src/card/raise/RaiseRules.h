#pragma once

#include <vector>

/// What raising a card or an accessory uses up.
namespace RaiseRules
{
struct ExpItem
{
    int effect = 0; // the experience of one, above 0
    int held = 0;
    int count = 0; // chosen
};

/// The experience of all that is chosen, but no more than is needed.
int Gain(const std::vector<ExpItem>& items, int need);
/// The most that may be chosen of one while `rest` is still needed; the last may be partly wasted.
int Limit(const ExpItem& item, int rest);
/// Takes back those of one kind that would be wholly wasted.
void Trim(std::vector<ExpItem>& items, int index, int need);

struct Material
{
    int itemId = 0;
    int requNum = 0;
    int posseNum = 0;
    bool IsEnough() const { return posseNum >= requNum; }
};

/// Spreads a price over items that stand in for each other: each pays what it can, the last is asked for the rest.
void Spread(std::vector<Material>& items, int price);
} // namespace RaiseRules

/*
 * Turns a level into a percentage of the way from the least values to the most, then applies it to
 * each value alike. With a highest level of 50 each range is 10 levels wide; with ranges of 30 and
 * 20 percent first, level 15 stands at 30 + 20 / 10 * 5 = 40 percent, so 100 to 300 gives 180.
 */
#include "api/userdata/StatusGrowth.h"

float StatusGrowth::PercentAt(int level) const
{
    const int width = maxLevel / static_cast<int>(ranges.size());
    // A highest level below five leaves ranges without width, which could not be divided by.
    if (width == 0)
        return 0;
    const int range = std::clamp((level - 1) / width, 0, static_cast<int>(ranges.size()) - 1);
    float completed = 0;
    for (int i = 0; i < range; i++)
        completed += static_cast<float>(ranges[i]);

    // Single precision, and the division first: the server counts like this, and roundings must not differ.
    const auto growth = static_cast<float>(ranges[range]);
    const int levelInRange = level % width;
    // The first range has one step less, since level 1 stands at 0 percent: levels 1 to 10 make
    // nine steps.
    if (range == 0)
        return width == 1 ? growth : growth / static_cast<float>(width - 1) * static_cast<float>(level - 1);
    // A remainder of 0 is the last level of its range, such as 20, and brings the whole share.
    return completed +
           (levelInRange == 0 ? growth : growth / static_cast<float>(width) * static_cast<float>(levelInRange));
}

StatusGrowth::Status StatusGrowth::At(int level, const Status& min, const Status& max) const
{
    const float factor = PercentAt(level) / 100;
    const auto grown = [factor](int least, int most)
    {
        const float gain = static_cast<float>(most - least) * factor;
        return least + static_cast<int>(std::nearbyint(gain)); // halves go to the even number
    };
    return Status{grown(min.hp, max.hp), grown(min.attack, max.attack), grown(min.defense, max.defense)}.WithTotal();
}

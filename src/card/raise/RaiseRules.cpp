/*
 * Plain arithmetic for raising costs, working only on the values passed in, with sums in 64 bits
 * so that large counts do not overflow.
 */
#include "card/raise/RaiseRules.h"

#include <algorithm>
#include <cstdint>

namespace RaiseRules
{

static std::int64_t Sum(const std::vector<ExpItem>& items)
{
    std::int64_t sum = 0;
    for (const ExpItem& item : items)
        sum += std::int64_t{item.effect} * item.count;
    return sum;
}

int Gain(const std::vector<ExpItem>& items, int need)
{
    return static_cast<int>(std::min<std::int64_t>(Sum(items), need));
}

int Limit(const ExpItem& item, int rest)
{
    const std::int64_t more = (std::int64_t{rest} + item.effect - 1) / item.effect;
    return static_cast<int>(std::min<std::int64_t>(item.held, item.count + more));
}

void Trim(std::vector<ExpItem>& items, int index, int need)
{
    ExpItem& item = items.at(index);
    item.count -= static_cast<int>(std::clamp<std::int64_t>((Sum(items) - need) / item.effect, 0, item.count));
}

void Spread(std::vector<Material>& items, int price)
{
    for (Material& item : items)
    {
        // A price of 10 over 4, 3 and 8 held asks for 4, 3 and 3. The last may be asked for more
        // than is held, and its IsEnough then tells that the whole price cannot be paid.
        item.requNum = &item == &items.back() ? price : std::min(price, item.posseNum);
        price -= item.requNum;
    }
}

} // namespace RaiseRules

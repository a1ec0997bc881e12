#pragma once

#include <vector>

struct MemberUtil
{
    /// Those whose time in the game has begun and not ended, in the table's order.
    static std::vector<int> GetCurrentMemberIds();
};

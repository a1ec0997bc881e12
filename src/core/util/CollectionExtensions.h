#pragma once

#include <algorithm>
#include <iterator>

struct CollectionExtensions
{
    /// The place of the first item that passes the test, or -1. For any list, a linked one too.
    template<class List, class Match>
    static int FindIndex(const List& list, Match match)
    {
        const auto found = std::ranges::find_if(list, match);
        return found == std::ranges::end(list) ? -1 : static_cast<int>(std::distance(std::ranges::begin(list), found));
    }
};

#pragma once

#include <algorithm>
#include <functional>
#include <iterator>

struct CollectionExtensions
{
    /// Whether an item, or the member of one, has the value.
    template<class List, class Value, class Member = std::identity>
    static bool Contains(const List& list, const Value& value, Member member = {})
    {
        return std::ranges::find(list, value, member) != std::ranges::end(list);
    }

    /// The place of the first item that passes the test, or -1. For any list, a linked one too.
    template<class List, class Match>
    static int FindIndex(const List& list, Match match)
    {
        const auto found = std::ranges::find_if(list, match);
        return found == std::ranges::end(list) ? -1 : static_cast<int>(std::distance(std::ranges::begin(list), found));
    }
};

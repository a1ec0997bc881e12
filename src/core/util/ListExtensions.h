#pragma once

#include <algorithm>
#include <functional>
#include <tuple>

struct ListExtensions
{
    /// By the first key, then by the second, and so on: Sort(cards, &Card::rarity, &Card::level). A key is a member or
    /// a function of an item.
    template<class List, class... Selectors>
    static void Sort(List& list, Selectors... selectors)
    {
        std::ranges::sort(list, {}, [&](const auto& item) { return std::tuple(std::invoke(selectors, item)...); });
    }
};

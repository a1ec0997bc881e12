#pragma once

#include <vector>

/// What the filters of card lists have in common.
struct CardFilter
{
    /// Choosing nothing narrows nothing, and neither does choosing all rarities, all attributes and all members.
    static bool Narrows(const std::vector<int>& rarities, const std::vector<int>& attributes,
                        const std::vector<int>& members, std::size_t furtherChoices);
};

#pragma once

#include <string>
#include <vector>

/// One illustrated help page.
struct TipsToolTipData
{
    int tipsId = 0;
    std::string title;
    std::string imageId; // the picture's path without "_png"
};

/// Which help pages belong together, in the order of their table.
namespace TipsPages
{
using Pages = std::vector<TipsToolTipData>;

Pages OfCategory(int category);
Pages OfIds(const std::vector<int>& tipsIds);
/// Of an event or else a campaign. `must`: those that open by themselves for the category.
Pages OfContent(int contentId, int category, bool must);
/// Only a lottery campaign has them.
Pages Daily(int campaignId, int category);
} // namespace TipsPages

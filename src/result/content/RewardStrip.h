#pragma once

#include "api/userdata/RewardModel.h"
#include "engine/base/Node.h"

namespace engine
{
class Layout;
class ScrollArea;
} // namespace engine

/// A row of rewards on a sheet of the result, which can be scrolled once they have all appeared: ui/reward_strip.
class RewardStrip final : public Component
{
public:
    Ptr<Node> _itemUnitRoot;
    Ptr<ScrollArea> _scrollRect;
    Ptr<Node> _scrollBlocker;
    std::shared_ptr<const Layout> _rewardLayout;
    FIELDS(Component, _itemUnitRoot, _scrollRect, _scrollBlocker, _rewardLayout)

    /// Makes the icons, unseen.
    Task<> Init(std::vector<RewardModel> rewards);
    int Count() const { return static_cast<int>(_rewardUnits.size()); }
    /// Stops where it is when it is skipped.
    Task<> PopIn(CancelToken skipToken);
    void Finalize();

private:
    std::vector<Ptr<Node>> _rewardUnits;
};

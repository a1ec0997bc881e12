#pragma once

#include "core/corelib/SingletonComponent.h"
#include "core/util/YarboConfig.h"

class PopTooltip;

/// The layer of the tooltips, over the popups and under the loading indicator.
class YarboTooltipManager : public SingletonComponent<YarboTooltipManager>
{
public:
    Ptr<Node> _root; // the parent of every tooltip
    FIELDS(Component, _root)

    bool HasToolTip() const;

    /// True when a tooltip opens that darkens the screen itself, false when it closes: popups and views leave it to it
    /// meanwhile.
    Event<bool> blurNotifier;

    /// Ends when it is shown. One that does not close by itself waits for a tap.
    Task<Ptr<PopTooltip>> ShowPopTooltip(std::string text, bool autoClose = true,
                                         YarboConfig::FontColorType color = YarboConfig::FontColorType::white1,
                                         std::function<void()> onClose = {});
};

#include "shell/tooltip/YarboTooltipManager.h"

#include "engine/base/ComponentClass.h"
#include "shell/tooltip/PopTooltip.h"

COMPONENT(YarboTooltipManager)

bool YarboTooltipManager::HasToolTip() const
{
    return !_root->Children().empty();
}

Task<Ptr<PopTooltip>> YarboTooltipManager::ShowPopTooltip(std::string text, bool autoClose,
                                                          YarboConfig::FontColorType color,
                                                          std::function<void()> onClose)
{
    const auto tooltip = co_await PopTooltip::LAYOUT.Instantiate(*_root);
    tooltip->SetData(text, autoClose, color, std::move(onClose));
    co_return tooltip;
}

#include "shell/tooltip/YarboTooltipManager.h"

#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "resources/ResourceManager.h"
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
    const auto layout =
        co_await ResourceManager::LoadAssetAsync<Layout>("common/prefabs/components/general/poptooltip_prefab");
    auto* tooltip = layout->Instantiate(*_root).Get<PopTooltip>();
    tooltip->SetData(text, autoClose, color, std::move(onClose));
    co_return tooltip;
}

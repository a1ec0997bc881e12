#pragma once

#include "core/util/YarboConfig.h"
#include "resources/LayoutOf.h"

class BaseText;

namespace engine
{
class CanvasGroup;
}

/// One line that rises into place, and goes by itself or by a tap.
class PopTooltip : public Component
{
public:
    static inline const LayoutOf<PopTooltip> LAYOUT{LayoutComponentName::POP_TOOLTIP};

    Ptr<BaseText> _description;
    Ptr<CanvasGroup> _canvasGroup;
    Ptr<Node> _blockButton; // the whole screen, while a tap is waited for
    float _messageWaitTime = 0.5f;
    FIELDS(Component, _description, _canvasGroup, _blockButton, _messageWaitTime)

    void SetData(const std::string& text, bool autoClose, YarboConfig::FontColorType color,
                 std::function<void()> onClose);
    void OnClickCloseArea();

private:
    Task<> ShowAndGo();
    Task<> Leave();

    double _openedTime = 0;
    bool _processingClose = false;
    std::function<void()> _onCloseCallback;
};

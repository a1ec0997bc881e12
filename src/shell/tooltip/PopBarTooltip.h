#pragma once

#include "shell/tooltip/YarboTooltipManager.h"

/// A band across the screen that tells what came of an action, and waits for a tap. What it shows is a component with a
/// layout and a `SetData`, brought by whoever acted; the band is as high as that layout.
class PopBarTooltip : public Component
{
public:
    static inline const LayoutOf<PopBarTooltip> LAYOUT{LayoutComponentName::POP_BAR_TOOLTIP};
    static constexpr double FADE_TIME = 0.5;

    Ptr<Node> _root; // the parent of the content
    Ptr<Node> _band;
    float _messageWaitTime = 0.5f; // before a tap counts
    FIELDS(Component, _root, _band, _messageWaitTime)

    /// Ends when it is shown.
    ///     co_await PopBarTooltip::ShowBarTooltip(StaminaConsumeItem::LAYOUT, before, after);
    template<class Content, class... Args>
    static Task<Ptr<PopBarTooltip>> ShowBarTooltip(LayoutOf<Content> content, Args... args)
    {
        return YarboTooltipManager::Instance()->ShowCustomView(LAYOUT, std::move(content), std::move(args)...);
    }

    template<class Content, class... Args>
    Task<> SetData(LayoutOf<Content> layout, Args... args)
    {
        const Ptr<Content> content = co_await layout.Instantiate(*_root);
        co_await asking::Fill(*content, args...);
        Rise(content->GetNode());
    }

    Task<> OnClickCloseArea();
    Task<> Close();

private:
    void Rise(Node& content);

    double _openedTime = 0;
};

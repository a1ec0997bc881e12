#pragma once

#include "core/corelib/SingletonComponent.h"
#include "core/util/YarboConfig.h"
#include "shell/Ask.h"

class CanvasInitializer;
class PopTooltip;

namespace engine
{
class CanvasGroup;
}

/// The layer of the tooltips, over the popups and under the loading indicator. Tips, rewards, explanations and result
/// bars are opened by their own classes in this folder; a page brings what else it wants there by ShowCustomView.
class YarboTooltipManager : public SingletonComponent<YarboTooltipManager>
{
public:
    static constexpr double FADE_TIME = 0.2;

    Ptr<Node> _root;            // the parent of every tooltip
    Ptr<Node> _preparationRoot; // unseen: where they stand while they are filled
    Ptr<CanvasGroup> _canvasGroup;
    Ptr<CanvasInitializer> _canvasInitializer;
    Ptr<Node> _blockLayer;
    Ptr<Node> imageFilter; // darkens what lies behind, and keeps touches from it
    FIELDS(Component, _root, _preparationRoot, _canvasGroup, _canvasInitializer, _blockLayer, imageFilter)

    bool HasToolTip() const;
    /// The newest one of that kind; null when none is shown.
    template<class Tooltip>
    Tooltip* Find() const
    {
        for (auto node = _root->Children().rbegin(); node != _root->Children().rend(); ++node)
            if (auto* tooltip = (*node)->template Get<Tooltip>())
                return tooltip;
        return nullptr;
    }

    /// True when a tooltip opens that darkens the screen itself, false when the last one is gone: popups and views
    /// leave it to it meanwhile.
    Event<bool> blurNotifier;

    /// Ends when it is shown. One that does not close by itself waits for a tap.
    Task<Ptr<PopTooltip>> ShowPopTooltip(std::string text, bool autoClose = true,
                                         YarboConfig::FontColorType color = YarboConfig::FontColorType::white1,
                                         std::function<void()> onClose = {});

    /// Any component with a layout, over a darkened screen. Its `SetData` gets the arguments while it is unseen, and
    /// may be a task. Ends when it has faded in; a failure leaves nothing behind. The view leaves by CloseCustomView.
    ///     const auto view = co_await tooltips.ShowCustomView(LevelUpView::LAYOUT, before, after);
    ///     co_await YarboTooltipManager::WaitForClose(view);
    /// A view that fades in more slowly than others has a `FADE_TIME` of its own. None takes a tap before it has faded
    /// in, but for one with `static constexpr bool takesTapsAtOnce = true`.
    template<class View, class... Args>
    Task<Ptr<View>> ShowCustomView(LayoutOf<View> layout, Args... args)
    {
        auto block = BlockTouches();
        const Ptr<View> view = co_await layout.Instantiate(GetPreparationRoot());
        co_await Place(&view->GetNode(), [&] { return asking::Fill(*view, args...); });
        if constexpr (requires { requires View::takesTapsAtOnce; })
            block.reset();
        double seconds = FADE_TIME;
        if constexpr (requires { View::FADE_TIME; })
            seconds = View::FADE_TIME;
        co_await DoCanvasFadeIn(seconds);
        co_return view;
    }
    /// The same for a node that the caller has made.
    Task<> ShowCustomView(Ptr<Node> node, std::function<Task<>()> initCallback = {});
    /// Fades the layer out and destroys the view's node.
    Task<> CloseCustomView(Ptr<Component> view, double seconds = FADE_TIME);
    /// Until the view is gone.
    static Task<> WaitForClose(Ptr<Component> view);

    /// As long as it lives, no tap reaches what lies below the layer.
    std::shared_ptr<void> BlockTouches();

    Task<> DoCanvasFadeIn(double seconds = FADE_TIME);
    /// The layer takes no tap meanwhile. At the end it is clear again, so what was on it has to go at once.
    Task<> DoCanvasFadeOut(double seconds = FADE_TIME);

private:
    class Cover;

    Node& GetPreparationRoot();
    /// Fills the node unseen, then puts it on the layer and darkens the screen below.
    Task<> Place(Ptr<Node> node, std::function<Task<>()> fill);
    Task<> FadeOut(double seconds);
    void Uncover(const Node& node);

    std::vector<Ptr<Node>> _covers; // those for which the screen is darkened
    Task<> _fadingOut;
    int _blocks = 0;
};

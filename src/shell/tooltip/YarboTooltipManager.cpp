/*
 * Puts tooltips on their layer and keeps the screen behind them dark for as long as one needs it.
 * A custom view is filled under the preparation root, moved to the visible root by Place, and
 * entered in `_covers`; the filter goes off when that list becomes empty. All views share one
 * canvas group, so fades concern the whole layer, and showing waits for a running fade-out.
 */
#include "shell/tooltip/YarboTooltipManager.h"

#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Fade.h"
#include "shell/screen/CanvasInitializer.h"
#include "shell/screen/YarboResolutionManager.h"
#include "shell/tooltip/PopTooltip.h"

COMPONENT(YarboTooltipManager)

namespace
{

Tween FadeAnew(CanvasGroup& group, float alpha, double seconds)
{
    // Fading in and fading out drive the same alpha, so a tween still running would pull against
    // the new one.
    Tween::KillAll(group);
    return Fade(group, alpha, seconds).SetTime(TimeKind::Real);
}

} // namespace

/// However its node ends, the screen does not stay dark for it.
class YarboTooltipManager::Cover : public Component
{
    void Destroyed() override
    {
        // The manager or its filter may be destroyed before the node is, as when everything ends
        // together.
        if (auto* layer = Instance(); layer && layer->imageFilter)
            layer->Uncover(GetNode());
    }
};

bool YarboTooltipManager::HasToolTip() const
{
    return !_root->Children().empty() || !_preparationRoot->Children().empty();
}

std::shared_ptr<void> YarboTooltipManager::BlockTouches()
{
    ++_blocks;
    _blockLayer->SetActive(true);
    // The pointer is null, yet its deleter still runs when the last copy goes. With two holders
    // `_blocks` is 2, and the layer stays until both have let go.
    return {nullptr, [self = Ptr(this)](void*)
            {
                if (self && --self->_blocks == 0)
                    self->_blockLayer->SetActive(false);
            }};
}

Node& YarboTooltipManager::GetPreparationRoot()
{
    // Set before something is built here, so that it is laid out for the present orientation.
    _canvasInitializer->SetCanvasResolution(YarboResolutionManager::Instance().IsLandscape());
    return *_preparationRoot;
}

Task<Ptr<PopTooltip>> YarboTooltipManager::ShowPopTooltip(std::string text, bool autoClose,
                                                          YarboConfig::FontColorType color,
                                                          std::function<void()> onClose)
{
    const auto tooltip = co_await PopTooltip::LAYOUT.Instantiate(GetPreparationRoot());
    tooltip->GetNode().SetParent(*_root);
    tooltip->SetData(text, autoClose, color, std::move(onClose));
    co_return tooltip;
}

Task<> YarboTooltipManager::ShowCustomView(Ptr<Node> node, std::function<Task<>()> initCallback)
{
    co_await Place(std::move(node), std::move(initCallback));
    co_await DoCanvasFadeIn();
}

Task<> YarboTooltipManager::Place(Ptr<Node> node, std::function<Task<>()> fill)
{
    node->SetParent(GetPreparationRoot());
    try
    {
        if (fill)
            co_await fill();
        // The end of a fade-out makes the layer opaque again and uncovers the newest entry. A node
        // placed earlier would fade with the old view and be taken for it.
        co_await _fadingOut;
    }
    catch (...)
    {
        // The fill may have destroyed the node itself. It is not in `_covers` yet, so there is no
        // darkening to undo.
        if (node)
            node->Destroy();
        throw;
    }
    node->SetParent(*_root);
    node->Add<Cover>();
    _covers.push_back(node);
    imageFilter->SetActive(true);
    blurNotifier.Publish(true);
}

Task<> YarboTooltipManager::CloseCustomView(Ptr<Component> view, double seconds)
{
    co_await DoCanvasFadeOut(seconds);
    // Follows the fade without another wait, because FadeOut has already set the alpha back to 1
    // and the view would show again.
    if (view)
        view->GetNode().Destroy();
}

Task<> YarboTooltipManager::WaitForClose(Ptr<Component> view)
{
    co_await Until([&] { return !view; });
}

Task<> YarboTooltipManager::DoCanvasFadeIn(double seconds)
{
    co_await _fadingOut;
    _canvasGroup->SetAlpha(0);
    co_await FadeAnew(*_canvasGroup, 1, seconds);
}

Task<> YarboTooltipManager::DoCanvasFadeOut(double seconds)
{
    // A second call during a fade joins the running one, and its own `seconds` has no effect.
    if (_fadingOut.IsDone())
        _fadingOut = FadeOut(seconds);
    return _fadingOut;
}

Task<> YarboTooltipManager::FadeOut(double seconds)
{
    _canvasGroup->SetInteractable(false);
    co_await FadeAnew(*_canvasGroup, 0, seconds);
    _canvasGroup->SetInteractable(true);
    _canvasGroup->SetAlpha(1);
    // Takes off the newest cover before its node is destroyed. With A and B covering, B goes and A
    // keeps the screen dark; when B's node ends later, its Cover finds nothing left to erase.
    if (!_covers.empty() && _covers.back())
        Uncover(*_covers.back());
}

void YarboTooltipManager::Uncover(const Node& node)
{
    // Entries whose node is gone are dropped too. The filter goes off, and false is published,
    // just when this call has emptied the list.
    if (std::erase_if(_covers, [&](const Ptr<Node>& one) { return !one || one == &node; }) == 0 || !_covers.empty())
        return;
    imageFilter->SetActive(false);
    blurNotifier.Publish(false);
}

/*
 * Keeps the list of open full-screen views and shows or hides the layer beneath them to match. The
 * list holds views handed over by SetCurrentView, while HasOpen and GetTopView search the tree by
 * the frame's tag and so don't depend on the list. SetCurrentView and CloseTargetView tell the
 * listed views which one is current; CloseAllView tells nobody. Init has to run before the first
 * fade out, which restores the color saved there.
 */
#include "shell/view/YarboViewController.h"

#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "shell/view/BaseLayoutViewController.h"
#include "shell/view/RootView.h"
#include "shell/view/YarboUiViewManager.h"

COMPONENT(YarboViewController)

namespace
{
constexpr double blockLayerFadeTime = 0.2;
}

void YarboViewController::Init()
{
    _defaultBlockLayerColor = _blockLayer->GetColor();
}

void YarboViewController::SetCurrentView(BaseLayoutViewController& view)
{
    _viewList.push_back(&view);
    NotifyAll();
    view.rootView->UpdateViewSafeArea();
    if (view._openType == ViewOpenType::SCALE_BACK_FADE)
        FadeInBlockLayer(view);
    else
        _blockLayer->GetNode().SetActive(true);
}

void YarboViewController::CloseTargetView(BaseLayoutViewController* view)
{
    // Null or a view that isn't listed is left alone, so closing the same view twice does no harm.
    const auto entry = std::ranges::find_if(_viewList, [view](const auto& one) { return one == view; });
    if (!view || entry == _viewList.end())
        return;
    // Off the list before NotifyAll, which would otherwise reach into the destroyed frame and
    // still name this view as current.
    _viewList.erase(entry);
    view->rootView->GetNode().Destroy();
    NotifyAll();
    if (_viewList.empty())
        FadeOutBlockLayer();
}

void YarboViewController::CloseAllView()
{
    _viewList.clear();
    for (Node* frame : Tree::FindAllWithTag(YarboUiViewManager::FRAME_TAG))
        frame->Destroy();
    FadeOutBlockLayer();
}

void YarboViewController::CloseTopView()
{
    if (BaseLayoutViewController* view = GetTopView())
        view->Close(ViewCallBackStatus::SUCCESS_CLOSE);
}

bool YarboViewController::HasOpen() const
{
    return !Tree::FindAllWithTag(YarboUiViewManager::FRAME_TAG).empty();
}

BaseLayoutViewController* YarboViewController::GetTopView() const
{
    const auto frames = Tree::FindAllWithTag(YarboUiViewManager::FRAME_TAG);
    // From the last frame found to the first; a frame in which no view is found is passed over.
    for (auto frame = frames.rbegin(); frame != frames.rend(); ++frame)
        if (auto* view = (*frame)->GetInChildren<BaseLayoutViewController>(false))
            return view;
    return nullptr;
}

void YarboViewController::NotifyAll()
{
    const BaseLayoutViewController* current = _viewList.empty() ? nullptr : _viewList.back().Get();
    for (const auto& view : _viewList)
        if (view)
            view->rootView->OnCurrentViewControllerChanged(current);
}

void YarboViewController::FadeInBlockLayer(const BaseLayoutViewController& view)
{
    // A view opened over another finds the layer active and leaves its color as it is.
    if (_blockLayer->GetNode().IsActive())
        return;
    // A tween still running on the layer would go on changing the alpha that is set below.
    Tween::KillAll(*_blockLayer);
    _blockLayer->GetNode().SetActive(true);
    Color color = view._backFadeColor;
    color.a = 0;
    _blockLayer->SetColor(color);
    Tween::To(*_blockLayer, &Graphic::GetAlpha, &Graphic::SetAlpha, view._backFadeAlpha, blockLayerFadeTime);
}

void YarboViewController::FadeOutBlockLayer()
{
    if (!_blockLayer->GetNode().IsActive())
        return;
    Tween::To(*_blockLayer, &Graphic::GetAlpha, &Graphic::SetAlpha, 0, blockLayerFadeTime)
        .OnComplete(
            [this]
            {
                // Brings back the default alpha too. A view opened without a fade needs it, since
                // SetCurrentView then merely activates the layer.
                _blockLayer->SetColor(_defaultBlockLayerColor);
                // A view may have been opened meanwhile.
                _blockLayer->GetNode().SetActive(!_viewList.empty());
            });
}

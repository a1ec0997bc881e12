/*
 * Frames one view: sets its drawing order, its tinted background and the blur behind it.
 * SetContent ties the frame to the view and subscribes to its state, to the number of popups and
 * to the tooltips' darkening. From these it decides again and again whether this frame does the
 * blurring or leaves it to something above. Taps beside the content and requests to close are
 * passed on to the view.
 */
#include "shell/view/RootView.h"

#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/view/ui/Canvas.h"
#include "engine/view/ui/Fade.h"
#include "shell/popup/YarboPopupController.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/screen/CanvasInitializer.h"
#include "shell/screen/ScreenPadding.h"
#include "shell/screen/YarboResolutionManager.h"
#include "shell/tooltip/YarboTooltipManager.h"
#include "shell/view/BaseLayoutViewController.h"
#include "shell/view/YarboUiViewManager.h"
#include "shell/view/YarboViewController.h"

COMPONENT(RootView, ClickBlockLayer)

namespace
{
constexpr double filterFadeTime = 0.25;
}

void RootView::HideBackground()
{
    // The frame is made before its view is filled, and nothing of it should show while that lasts.
    _imageFilter->GetNode().SetActive(false);
    _backImage->SetAlpha(0);
}

void RootView::SetContent(BaseLayoutViewController& view)
{
    // Later frames lie over earlier ones.
    Canvas& canvas = *Get<Canvas>();
    // The count includes this frame: with an order of 10 in the layout and three children under
    // the parent, it gets 13.
    canvas.SetSortingOrder(canvas.GetSortingOrder() + static_cast<int>(GetNode().Parent()->Children().size()));
    _canvasInitializer->SetCanvasResolution(YarboResolutionManager::Instance().IsLandscape());

    // Comes before the next two calls, which read the blur type and the tint from it.
    viewController = &view;
    SetBlurImageActive();
    FadeBlurImage(true).Forget();

    Keep(view.BlurType().SubscribeToChanges(
        [this](ImageFilterType)
        {
            // A frame under another view keeps its filter as it is; UpdateCamera reads the new
            // type when it decides next.
            if (!IsTop())
                return;
            SetBlurImageActive();
            FadeFilter();
        }));
    Keep(view.IsOpened().Subscribe(
        [this](bool isOpened)
        { _blockLayerButton->SetActive(isOpened && viewController && viewController->_enableClickSpaceClose); }));
    // The number itself is not needed here, as UpdateCamera reads it anew.
    Keep(YarboUiPopupManager::Instance()->GetController()->popupCount.Subscribe([this](int) { UpdateCamera(); }));
    Keep(YarboTooltipManager::Instance()->blurNotifier.Subscribe(
        [this](bool isTooltipOpen)
        {
            if (isTooltipOpen)
                LeaveBlurToOthers();
            else
                UpdateCamera();
        }));
}

bool RootView::IsTop() const
{
    return viewController && YarboUiViewManager::Instance()->GetController()->GetTopView() == viewController;
}

/// Only the top view blurs what lies behind it, and only while no popup does.
void RootView::UpdateCamera()
{
    // Asks for the top view each time, because it may have changed since the last popup or
    // tooltip.
    OnCurrentViewControllerChanged(YarboUiViewManager::Instance()->GetController()->GetTopView());
    // Inactive here means that another view or a popup has the blur, or that this view wants none;
    // then there is nothing to fade.
    if (_imageFilter->GetNode().IsActive())
        FadeFilter();
}

void RootView::OnCurrentViewControllerChanged(const BaseLayoutViewController* current)
{
    if (viewController != current || YarboUiPopupManager::Instance()->GetController()->popupCount.Get() > 0)
    {
        // Being the top view is not enough: one open popup already takes the blur away.
        LeaveBlurToOthers();
        return;
    }
    _canvasInitializer->SetCamera(CanvasInitializer::CameraType::GLOBAL);
    SetBlurImageActive();
}

void RootView::LeaveBlurToOthers()
{
    _canvasInitializer->SetCamera(CanvasInitializer::CameraType::MAIN);
    _imageFilter->GetNode().SetActive(false);
}

void RootView::SetBlurImageActive()
{
    _imageFilter->GetNode().SetActive(viewController && viewController->BlurType().Get() == ImageFilterType::BLUR);
}

void RootView::FadeFilter()
{
    // Begins from nothing, so that a filter just switched on does not jump in at full strength.
    _imageFilter->SetAlpha(0);
    Fade(*_imageFilter, 1, filterFadeTime);
}

Task<> RootView::FadeBlurImage(bool fadeIn)
{
    const bool isWhite = viewController->_imageFilterColorType == ImageFilterColorType::WHITE;
    // A white background stays faint at 0.1, a black one goes to 0.6. Fading in takes it from 0 to
    // this value, fading out from this value to 0, while the filter runs between 0 and 1.
    const float tint = isWhite ? 0.1f : 0.6f;
    _backImage->SetColor(isWhite ? Color{1, 1, 1, 1} : Color{0, 0, 0, 1});
    _backImage->SetAlpha(fadeIn ? 0 : tint);
    _imageFilter->SetAlpha(fadeIn ? 0 : 1);
    const float end = fadeIn ? 1 : 0;
    co_await WhenAll(Tween::To(*_backImage, &Graphic::GetAlpha, &Graphic::SetAlpha, end * tint, filterFadeTime).Wait(),
                     Fade(*_imageFilter, end, filterFadeTime).Wait());
}

void RootView::UpdateViewSafeArea()
{
    SetScreenPadding(*_safePadding, viewController->safeAreaType);
}

void RootView::Close(ViewCallBackStatus status)
{
    if (viewController)
        viewController->Close(status);
}

void RootView::ClickBlockLayer()
{
    if (viewController)
        viewController->OnClickBlockLayer();
}

/*
 * Opens a full-screen view inside a frame, animates it and takes it away again. OpenWith builds
 * frame and view, fills the view while it is inactive, hands it to the frame and the layer, and
 * starts PlayOpen without waiting for it. Close runs the pre-close hook and the closing animation
 * before Remove; ForceClose goes straight to Remove. `_isEnding` lets the first of these calls
 * win, and the steps after a wait check whether the view still exists.
 */
#include "shell/view/BaseLayoutViewController.h"

#include "controls/sound/YarboSoundManager.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Fade.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/view/RootView.h"
#include "shell/view/YarboUiViewManager.h"
#include "shell/view/YarboViewController.h"

COMPONENT(BaseLayoutViewController)

namespace
{
constexpr double openTime = 0.1667;
constexpr double viewDelay = 0.08;
constexpr double viewFadeTime = 0.11;
// Opening grows the height from 75% to full size; closing shrinks it just to 95% while it fades.
constexpr Vec3 verticalStart{1, 0.75f, 1};
constexpr Vec3 verticalEnd{1, 0.95f, 1};

Tween FadeView(CanvasGroup& group, float alpha, double seconds)
{
    return Fade(group, alpha, seconds).SetEase(Ease::Linear).SetTime(TimeKind::Real);
}

const LayoutOf<RootView> viewFrameLayout{"common/prefabs/views/rootview_prefab"};

/// Takes the frame away again unless the view got into it.
struct FrameGuard
{
    // Set to null once the view is in place. Until then an exception from the layout or the fill
    // destroys the frame, and the half-filled view with it.
    Ptr<RootView> frame;
    ~FrameGuard()
    {
        if (frame)
            frame->GetNode().Destroy();
    }
};
} // namespace

Task<Ptr<BaseLayoutViewController>>
BaseLayoutViewController::OpenWith(NamedLayout layout, std::function<Task<>(Component&)> fill, bool showsIndicator)
{
    // Optional, so that it can be let go before the function ends.
    std::optional<YarboIndicatorManager::Wait> wait;
    if (showsIndicator)
        wait.emplace();
    YarboViewController& layer = *YarboUiViewManager::Instance()->GetController();
    const Ptr<RootView> frame = co_await viewFrameLayout.Instantiate(layer.GetRoot());
    FrameGuard guard{frame};
    frame->GetNode().tag = YarboUiViewManager::FRAME_TAG;
    frame->HideBackground();

    const Ptr<BaseLayoutViewController> view =
        (co_await NamedLayout::Instantiate(std::move(layout), frame->_content))->Get<BaseLayoutViewController>();
    // Remembered because the view is switched off during the fill; a layout that was inactive from
    // the start stays so.
    const bool wasActive = view->GetNode().IsActive();
    view->GetNode().SetActive(false);
    // Set before the fill, so that SetData can already reach the frame.
    view->rootView = frame;
    co_await fill(*view);
    if (!view)
        throw Cancelled(); // everything was closed meanwhile

    // The frame has to know its view before the layer makes it current, since the frame compares
    // the two to find out whether it is on top.
    frame->SetContent(*view);
    view->GetNode().SetActive(wasActive);
    layer.SetCurrentView(*view);
    guard.frame = nullptr;
    wait.reset(); // before OnCreate, whose requests hold the indicator themselves
    if (showsIndicator)
        YarboIndicatorManager::Instance()->Hide(true);
    view->PlayOpen().Forget();
    co_return view;
}

Task<> BaseLayoutViewController::PlayOpen()
{
    const bool isScaled = _openType == ViewOpenType::SCALE || _openType == ViewOpenType::SCALE_BACK_FADE;
    if (isScaled)
    {
        // These are built only when they have their full size.
        GetNode().SetScale(0);
        co_await Tween::Scale(GetNode(), 1, openTime).SetEase(Ease::OutBack).SetTime(TimeKind::Real);
    }
    // The view may have been closed or destroyed while it grew. OnCreate is then skipped
    // altogether.
    if (_isEnding || !Exists())
        co_return;
    // Runs after the scaling but before the veil or the vertical animation, which play over a view
    // that is already built.
    OnCreate();
    if (_openType == ViewOpenType::FADE)
        co_await LiftVeil();
    else if (_openType == ViewOpenType::SCALE_VERTICAL)
        co_await PlayVertical(true);
    // A Close during the animation has set this to false, and it must not become true again.
    if (!_isEnding)
        _isOpened.Set(true);
}

Task<> BaseLayoutViewController::LiftVeil()
{
    if (!_transitionImage)
        _transitionImage = &Node::Create("transitionImage", GetNode()).Add<SolidColor>();
    SolidColor& veil = *_transitionImage;
    veil.GetNode().SetSize({3000, 3000});
    // The veil lies over the content, which has to take taps while it fades.
    veil.SetTakesTouches(false);
    _fadeColor.a = _transitionInitAlpha;
    veil.SetColor(_fadeColor);
    co_await Tween::To(veil, &Graphic::GetAlpha, &Graphic::SetAlpha, 0, _transitionTime);
}

Task<> BaseLayoutViewController::PlayVertical(bool opens)
{
    // Closing sets no start values and goes on from whatever scale and alpha there are.
    if (opens)
    {
        _rootRect->SetScale(verticalStart);
        _rootCanvasGroup->SetAlpha(0);
        _contentCanvasGroup->SetAlpha(0);
    }
    const float alpha = opens ? 1 : 0;
    // On opening the content ends last, at 0.08 + 0.11 = 0.19 s against 0.1667 s for the rest. On
    // closing it has no delay and is gone first.
    co_await WhenAll(Tween::Scale(*_rootRect, opens ? Vec3{1, 1, 1} : verticalEnd, openTime)
                         .SetEase(Ease::InOutSine)
                         .SetTime(TimeKind::Real)
                         .Wait(),
                     FadeView(*_rootCanvasGroup, alpha, openTime).Wait(),
                     FadeView(*_contentCanvasGroup, alpha, viewFadeTime).SetDelay(opens ? viewDelay : 0).Wait());
}

void BaseLayoutViewController::Close(ViewCallBackStatus status)
{
    // The status of the first call counts: a ForceClose during a closing animation is ignored like
    // a second Close.
    if (std::exchange(_isEnding, true))
        return;
    _isOpened.Set(false);
    PlayClose(status).Forget();
}

Task<> BaseLayoutViewController::PlayClose(ViewCallBackStatus status)
{
    co_await OnPreClose();
    // OnPreClose may take its time, and the view can be gone when it ends.
    if (!Exists())
        co_return;
    // NONE and FADE have no closing animation and are removed at once.
    if (_openType == ViewOpenType::SCALE || _openType == ViewOpenType::SCALE_BACK_FADE)
        co_await Tween::Scale(GetNode(), 0, openTime).SetEase(Ease::InBack).SetTime(TimeKind::Real);
    else if (_openType == ViewOpenType::SCALE_VERTICAL)
        co_await PlayVertical(false);
    Remove(status);
}

void BaseLayoutViewController::ForceClose(ViewCallBackStatus status)
{
    if (std::exchange(_isEnding, true))
        return;
    _isOpened.Set(false);
    Remove(status);
}

void BaseLayoutViewController::Remove(ViewCallBackStatus status)
{
    if (!Exists() || !YarboUiViewManager::Exists()) // the game is ending
        return;
    YarboUiViewManager::Instance()->CloseView(this);
    // Set after the manager was told to close the view, so whoever waits for the answer goes on
    // after that call.
    _answer.Set(status == ViewCallBackStatus::SUCCESS_CLOSE);
}

Task<bool> BaseLayoutViewController::WaitForAnswer()
{
    return _answer.Wait(DestroyToken());
}

Task<> BaseLayoutViewController::WaitForClose()
{
    // Ends when the closing begins, not after its animation. The lambda holds a Ptr, so a view
    // destroyed without Close ends the wait as well.
    co_await Until([self = Ptr(this)] { return !self || self->_isEnding; });
}

void BaseLayoutViewController::OnClickBlockLayer()
{
    // Taps during the opening or closing do nothing, so a double tap plays the sound once.
    if (!_enableClickSpaceClose || !_isOpened.Get())
        return;
    YarboSoundManager::Instance().PlaySe("se_close");
    Close();
}

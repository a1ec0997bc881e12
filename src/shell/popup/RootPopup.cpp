/*
 * Runs the shared frame: it shows the content's settings, plays the way in and out, and turns
 * clicks into the outcome that BasePopup waits for. SetContent comes first, then Init, then Open.
 * Every close goes through CloseWindow, which records the outcome and starts PlayClose once; that
 * takes the popup off the controller's list and destroys the node. Since animations and content
 * steps may outlast the frame, the tasks check that it still exists after waiting.
 */
#include "shell/popup/RootPopup.h"

#include "controls/button/BaseTextButton.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Canvas.h"
#include "engine/view/ui/Fade.h"
#include "engine/view/ui/Stage.h"
#include "engine/view/ui/Touch.h"
#include "shell/popup/YarboPopupController.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/screen/CanvasInitializer.h"
#include "shell/screen/YarboResolutionManager.h"
#include "shell/tooltip/YarboTooltipManager.h"

COMPONENT(RootPopup, OnClickPositive, OnClickPositiveDisabled, OnClickNegative, OnClickClose, OnClickCloseIcon,
          OnClickSpaceClose)

namespace
{

constexpr double moveTime = 0.1667;
constexpr double contentDelay = 0.08;
constexpr double contentFadeTime = 0.11;
constexpr int errorOrder = 200;
constexpr float closeIconEdge = 45; // from its middle to the right edge

struct Scales
{
    Vec3 start;
    Vec3 end;
};
// Opening goes from start to 1, closing from there to end: a usual popup grows from 0.85 and
// shrinks only to 0.95 while it fades.
constexpr Scales usualScales{{0.85f, 0.85f, 1}, {0.95f, 0.95f, 1}};
constexpr Scales scalesLL{{1, 0.75f, 1}, {1, 0.95f, 1}}; // wider than the screen, so only its height moves

// Popups move on real time: a battle's speed is not theirs.
Tween FadeInRealTime(CanvasGroup& group, float alpha, double seconds, Ease ease = Ease::Linear)
{
    return Fade(group, alpha, seconds).SetEase(ease).SetTime(TimeKind::Real);
}

Tween Scale(Node& node, Vec3 scale, Ease ease = Ease::InOutSine)
{
    return Tween::Scale(node, scale, moveTime).SetEase(ease).SetTime(TimeKind::Real);
}

} // namespace

// Hands over all that the setters stored while there was no frame. Much of this class reads
// _popup, so nothing else may run before.
void RootPopup::SetContent(BasePopup& popup)
{
    popup.GetNode().SetParent(_content->GetNode());
    _popup = &popup;
    _imageFilter->GetNode().SetActive(popup.imageFilterType == ImageFilterType::BLUR);
    SetButtonType(popup._showNagativeButton, popup._showPositiveButton);
    SetTitle(popup._titleName);
    SetHeader(popup._showHeader);
    SetFooter(popup._showFooter);
    SetNegativeButtonName(popup._nagativeButtonName);
    SetPositiveButtonName(popup._positiveButtonName);
    SetPositiveButtonEnable(popup._isPositiveButtonEnabled);
    if (!popup._positiveButtonSe.empty())
        SetPositiveButtonSe(popup._positiveButtonSe);
    Resize(popup._popupSizeType);
}

void RootPopup::Init()
{
    _canvasInitializer->SetCanvasResolution(YarboResolutionManager::Instance().IsLandscape());

    // Later frames lie over earlier ones, also over those that are just closing.
    Canvas& canvas = *Get<Canvas>();
    // The frame is already a child of its parent and counts itself: with an order of 10, the third
    // child gets 13, or 213 for an error popup. It adds to the present order, so Init must run
    // only once.
    canvas.SetSortingOrder(canvas.GetSortingOrder() + static_cast<int>(GetNode().Parent()->Children().size()) +
                           (_popup->_isErrorPopup ? errorOrder : 0));
    _bodyNode->SetScale(usualScales.start);
    _rootCanvasGroup->SetAlpha(0);

    Keep(YarboTooltipManager::Instance()->blurNotifier.Subscribe(
        [this](bool isTooltipOpen)
        {
            if (isTooltipOpen)
            {
                // With this cleared, the frame counts as newly in front when the tooltip goes, and
                // _inFrontSince starts again.
                _isInFront = false;
                SetBlur(false);
            }
            else
                OnCurrentPopupChanged(YarboUiPopupManager::Instance()->GetController()->GetTopPopupRoot());
        }));
}

// ---- Opening and closing ----

void RootPopup::Open()
{
    // Close may have been called during OnCreate; the way in must not play over the way out.
    if (!_isClose)
        PlayOpen().Forget();
}

Task<> RootPopup::PlayOpen()
{
    _frontBlockObject->SetActive(true);
    if (!StringUtil::IsBlank(_popup->_popOpenSeAssetName))
        YarboSoundManager::Instance().PlaySe(_popup->_popOpenSeAssetName);
    _popup->OnPreOpen().Forget();

    const bool isLL = IsLL();
    _bodyNode->SetScale((isLL ? scalesLL : usualScales).start);
    _rootCanvasGroup->SetAlpha(0);
    // An LL popup shows its content later than its body: the fade starts after 0.08 s and takes
    // 0.11 s, so it ends at 0.19 s, just after the body's 0.1667 s.
    _content->SetAlpha(isLL ? 0 : 1);
    // If another popup is open the filter starts at full strength, so the page does not flash
    // brighter between the two.
    _imageFilter->SetAlpha(IsAlone() ? 0 : 1);
    FadeInRealTime(*_imageFilter, 1, moveTime);
    co_await WhenAll(Scale(*_bodyNode, {1, 1, 1}).Wait(),
                     FadeInRealTime(*_rootCanvasGroup, 1, moveTime, isLL ? Ease::Linear : Ease::OutQuint).Wait(),
                     FadeInRealTime(*_content, 1, contentFadeTime).SetDelay(isLL ? contentDelay : 0).Wait());
    // If closing has begun, the block belongs to PlayClose and must stay on, and OnOpen no longer
    // applies.
    if (!Exists() || _isClose)
        co_return;
    _frontBlockObject->SetActive(false);
    _popup->OnOpen().Forget();
}

void RootPopup::CloseWindow(bool isPositive)
{
    // The first close decides, except that a positive one still overrides: cancel, then positive
    // gives Positive, while positive, then cancel stays Positive.
    if (isPositive || !_isClose)
        _popup->_outcome = isPositive ? BasePopup::Outcome::Positive : BasePopup::Outcome::Cancel;
    if (!std::exchange(_isClose, true))
        PlayClose().Forget();
}

void RootPopup::SweepAway()
{
    if (_isClose)
        return;
    CloseWindow(false);
    // Must follow CloseWindow, which has just written Cancel. WaitForAnswer throws on this value
    // instead of returning false.
    _popup->_outcome = BasePopup::Outcome::SweptAway;
}

Task<> RootPopup::PlayClose()
{
    // The way in may still be running and would pull the same values the other way.
    Tween::KillAll(*_bodyNode);
    Tween::KillAll(*_rootCanvasGroup);
    Tween::KillAll(*_content);
    Tween::KillAll(*_imageFilter);
    _frontBlockObject->SetActive(true);

    FadeInRealTime(*_imageFilter, IsAlone() ? 0 : 1, moveTime);
    const bool isLL = IsLL();
    co_await WhenAll(Scale(*_bodyNode, (isLL ? scalesLL : usualScales).end).Wait(),
                     FadeInRealTime(*_rootCanvasGroup, 0, moveTime).Wait(),
                     FadeInRealTime(*_content, isLL ? 0 : 1, contentFadeTime).Wait());
    if (!Exists())
        co_return;
    // The outcome is read only now, so a positive close that came during the animation still
    // counts. SweptAway is passed on as CANCEL.
    _popup->OnClose(_popup->_outcome == BasePopup::Outcome::Positive ? CloseType::POSITIVE : CloseType::CANCEL)
        .Forget();
    // OnClose gets one frame before the node goes; a longer one is not waited for.
    co_await NextFrame();
    if (!Exists())
        co_return;
    YarboUiPopupManager::Instance()->GetController()->Remove(*_popup);
    GetNode().Destroy();
}

// Uses the usual scales for every size, LL too. The callback runs before OnOpenAnim, and touches
// are let in last.
Task<> RootPopup::PlayOpenAnim(std::function<void()> callback)
{
    _frontBlockObject->SetActive(true);
    _bodyNode->SetScale(usualScales.start);
    co_await WhenAll(Scale(*_bodyNode, {1, 1, 1}, Ease::OutBack).Wait(),
                     FadeInRealTime(*_rootCanvasGroup, 1, moveTime, Ease::OutQuint).Wait());
    if (!Exists())
        co_return;
    if (callback)
        callback();
    _popup->OnOpenAnim();
    _frontBlockObject->SetActive(false);
}

// Only the movement: the frame is not marked as closed, stays on the list and keeps its touch
// block. CloseWindow is still needed to end the popup.
Task<> RootPopup::PlayCloseWindowAnim(std::function<void()> callback)
{
    _frontBlockObject->SetActive(true);
    co_await WhenAll(Scale(*_bodyNode, usualScales.start, Ease::InBack).Wait(),
                     FadeInRealTime(*_rootCanvasGroup, 0, moveTime, Ease::InQuint).Wait());
    if (Exists() && callback)
        callback();
}

/// From one popup to the next the page stays as dark as it is.
bool RootPopup::IsAlone() const
{
    // Popups that are gone, have no frame or are already closing do not count, nor does this one.
    // With one popup open and another closing, the open one is alone.
    return std::ranges::none_of(
        YarboUiPopupManager::Instance()->GetController()->GetPopupList(), [this](const Ptr<BasePopup>& popup)
        { return popup && popup != _popup && popup->rootPopup && !popup->rootPopup->IsClose(); });
}

void RootPopup::OnClickPositive()
{
    if (!TakesAnswer())
        return;
    // Closing does not wait for the step to end; WaitForAnswer waits for both. _popup is tested
    // again because the step may have destroyed it.
    RunPositiveStep(*_popup).Forget();
    if (_popup && _popup->_autoClose)
        CloseWindow(true);
}

/// The popup stays in memory meanwhile, also when it closes first.
Task<> RootPopup::RunPositiveStep(BasePopup& popup)
{
    // The frame may vanish during the step, so this is static and looks at the Ptr again
    // afterwards.
    const Ptr<RootPopup> frame = popup.rootPopup;
    frame->_frontBlockObject->SetActive(true);
    popup._isInPositiveStep = true;
    std::exception_ptr failure;
    try
    {
        co_await popup.OnClickPositive();
    }
    catch (...)
    {
        // Kept until the flags and the touch block are put right; otherwise a failed step would
        // leave the popup deaf to every answer.
        failure = std::current_exception();
    }
    popup._isInPositiveStep = false;
    // A failure counts against the answer only if the popup will not stay open. With _autoClose
    // off and the frame still open, the player can press again, and the next step sets this anew.
    popup._hasPositiveStepFailed = failure && (popup._autoClose || !frame || frame->_isClose);
    // A closing frame keeps its block until it is destroyed.
    if (frame && !frame->_isClose)
        frame->_frontBlockObject->SetActive(false);
    if (failure)
        std::rethrow_exception(failure);
}

bool RootPopup::TakesAnswer() const
{
    return !_isClose && !_popup->_isInPositiveStep;
}

void RootPopup::OnClickPositiveDisabled()
{
    _popup->OnClickPositiveDisabled().Forget();
}

void RootPopup::OnClickNegative()
{
    if (!TakesAnswer())
        return;
    // Records the refusal for IsDeclined and tells the content, but does not close; OnClickClose
    // does that, subject to _isNegativeClose.
    _popup->_isDeclined = true;
    _popup->OnClickNegative().Forget();
}

void RootPopup::OnClickClose()
{
    if (_popup->_isNegativeClose)
        OnClickCloseIcon();
}

void RootPopup::OnClickCloseIcon()
{
    if (!TakesAnswer())
        return;
    _popup->OnClickClose().Forget();
    CloseWindow(false);
}

/// Not by the second half of a double tap that opened the popup, or closed what lay over it.
void RootPopup::OnClickSpaceClose()
{
    if (!TakesAnswer() || !isSpaceClickClose || _popup->_isErrorPopup ||
        Clock::Now() - _inFrontSince < Touch::DoubleTapTime)
        return;
    // Played after the checks, so that an ignored tap makes no sound.
    YarboSoundManager::Instance().PlaySe("se_close");
    OnClickCloseIcon();
}

// ---- Looks ----

void RootPopup::SetTitle(const std::string& titleName)
{
    _title->SetText(titleName);
}

void RootPopup::SetHeader(bool showHeader)
{
    _header->SetActive(showHeader);
    FitContent();
}

void RootPopup::SetFooter(bool showFooter)
{
    _footer->SetActive(showFooter);
    FitContent();
}

/// The content has all that header and footer leave.
void RootPopup::FitContent()
{
    // Say the header reaches from -100 to -20 and the footer's upper edge is at 90: the offsets
    // become 90 and -100, without the header 90 and -20, without the footer 0 and -100.
    const float top = _header->IsActive() ? _header->OffsetMin().y : _header->OffsetMax().y;
    const float bottom = _footer->IsActive() ? _footer->OffsetMax().y : 0;
    _content->GetNode().SetOffsets({0, bottom}, {0, top});
}

void RootPopup::SetFooterPosition(float x, float y)
{
    _footer->SetPosition({x, y});
}

void RootPopup::SetButtonType(bool showNagativeButton, bool showPositiveButton)
{
    SetNegativeButtonActive(showNagativeButton);
    SetPositiveButtonActive(showPositiveButton);
}

void RootPopup::SetNegativeButtonActive(bool isActive)
{
    _negativeButtonParent->SetActive(isActive);
}

void RootPopup::SetPositiveButtonActive(bool isActive)
{
    _positiveButtonParent->SetActive(isActive);
}

void RootPopup::SetNegativeButtonName(const std::string& name)
{
    _nagativeButton->SetText(name);
}

void RootPopup::SetPositiveButtonName(const std::string& name)
{
    _positiveButton->SetText(name);
}

const std::string& RootPopup::GetNegativeButtonName() const
{
    return _nagativeButton->GetText();
}

const std::string& RootPopup::GetPositiveButtonName() const
{
    return _positiveButton->GetText();
}

void RootPopup::SetPositiveButtonEnable(bool enable)
{
    _positiveButton->SetEnable(enable);
}

void RootPopup::SetPositiveButtonSe(ButtonSeList seType)
{
    _positiveButton->SetButtonSe(seType);
}

void RootPopup::SetPositiveButtonSe(const std::string& name)
{
    _positiveButton->SetCustomSE(name);
}

void RootPopup::Resize(PopupSizeType type)
{
    struct Size
    {
        PopupSizeType type;
        Node* background;
        Vec2 size;
    };
    const Size sizes[] = {
        {PopupSizeType::SIZE_S, _bgImageS, _sizeS},
        {PopupSizeType::SIZE_M, _bgImageM, _sizeM},
        {PopupSizeType::SIZE_L, _bgImageL, _sizeL},
        {PopupSizeType::SIZE_LL, _bgImageLL, _sizeLL},
    };
    for (const Size& size : sizes)
    {
        // Shows one background and hides the rest. Arrange tells an LL popup by its active
        // background, so the two must stay in step.
        size.background->SetActive(size.type == type);
        if (size.type == type)
            _bodyNode->SetSize(size.size);
    }
}

void RootPopup::Arrange()
{
    // With _sizeLL.y at 640, a node 800 high and a design height of 750, the body becomes 690
    // high. Other sizes keep what Resize gave them.
    if (_bgImageLL->IsActive()) // rises as near to the top of a higher screen
        _bodyNode->SetHeight(_sizeLL.y + GetNode().Height() - Stage::DesignSize().y);
    // The narrower of body and screen counts: a body of 628 puts the icon at 314 - 45 = 269, while
    // one of 2024 on a node 1400 wide puts it at 700 - 45 = 655.
    _closeIcon->SetX(std::min(_bodyNode->Width(), GetNode().Width()) / 2 - closeIconEdge);
}

void RootPopup::OnCurrentPopupChanged(const RootPopup* top)
{
    // Tests the old value, so the time restarts when the frame comes to the front and holds while
    // it stays there. OnClickSpaceClose measures its double tap from it.
    if (!std::exchange(_isInFront, top == this))
        _inFrontSince = Clock::Now();
    // An error popup keeps its blur even while the tooltip's filter is active.
    const bool isUnderTooltip =
        YarboTooltipManager::Instance()->imageFilter->IsActive() && _popup && !_popup->_isErrorPopup;
    SetBlur(top == this && !isUnderTooltip);
}

void RootPopup::SetBlur(bool isOnTop)
{
    // The camera follows the top place alone; the filter also needs a popup that asks for BLUR.
    _canvasInitializer->SetCamera(isOnTop ? CanvasInitializer::CameraType::GLOBAL
                                          : CanvasInitializer::CameraType::MAIN);
    _imageFilter->GetNode().SetActive(isOnTop && _popup && _popup->imageFilterType == ImageFilterType::BLUR);
}

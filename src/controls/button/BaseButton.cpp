/*
 * Turns pointer events into clicks, long taps and toggles, and draws the states of the button.
 * touchStatus carries a press from OnPointerDown to its release or exit: a timer may raise it to
 * LONG_TAP, and a release while it is still TOUCH_DOWN is a click. Prepare sets the looks up once;
 * SetOnOff and SetEnable call it first, so that the default scale and sprites are taken before
 * they change anything. A disabled button still takes presses, but answers with its own sound and
 * event.
 */
#include "controls/button/BaseButton.h"

#include "controls/sound/YarboSoundManager.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/CanvasGroup.h"
#include "engine/view/ui/Image.h"
#include "masterdata/MasterDataCache.h"

COMPONENT(BaseButton)
COMPONENT(BaseImageButton)

namespace
{
constexpr double SCALE_ANIM_TIME = 0.2;
constexpr double LONG_TAP_TIME = 0.2;
constexpr double REPEAT_TIME = 0.2; // a second press this soon does not count
constexpr float BUTTON_SCALE_SIZE = 0.9f;
constexpr float FACE_DEPTH = 3;
constexpr float DISABLED_ALPHA = 0.4f;
} // namespace

void PlayButtonSe(ButtonSeList kind, const std::string& customSe)
{
    // NONE silences a custom sound as well; for the other kinds a custom name wins.
    if (!MasterDataCache::IsReady() || kind == ButtonSeList::NONE)
        return;
    if (!StringUtil::IsBlank(customSe))
        return YarboSoundManager::Instance().PlaySe(customSe);
    switch (kind)
    {
    case ButtonSeList::MAIN:
    case ButtonSeList::SE_BUTTON_POSITIVE:
        return YarboSoundManager::Instance().PlaySe("se_main");
    case ButtonSeList::SE_BUTTON_NEGATIVE:
        return YarboSoundManager::Instance().PlaySe("se_close");
    case ButtonSeList::SE_BUTTON_DISABLE:
        return YarboSoundManager::Instance().PlaySe("se_error");
    case ButtonSeList::CUSTOM:
    case ButtonSeList::NONE:
        return;
    }
}

// ---- Looks ----

void BaseButton::Prepare()
{
    // The flag is set before WakeUp runs, since WakeUp may call SetEnable, which comes back here
    // and would otherwise recurse without end.
    if (!std::exchange(_isPrepared, true))
        WakeUp();
}

void BaseButton::WakeUp()
{
    SetDefaultScale(GetNode().Scale());
    FillSprites();
    if (isOnOffButton)
        SetOnOffImage(isOn);
    if (!isEnable)
        SetEnable(false);
}

void BaseButton::FillSprites()
{
    const Image* image = GetImage();
    if (!image)
        return;
    if (!onSprite)
        onSprite = image->GetSprite();
    if (!disableSprite)
        disableSprite = image->GetSprite();
}

Image* BaseButton::GetImage() const
{
    if (!_image)
        _image = Get<Image>();
    return _image;
}

void BaseButton::SetImage(Sprite sprite)
{
    if (Image* image = GetImage())
        image->SetSprite(std::move(sprite));
}

void BaseButton::SetColor(const Color& color)
{
    if (Image* image = GetImage())
        image->SetColor(color);
}

void BaseButton::SetDefaultScale(Vec3 scale)
{
    // A scale of about zero is not taken over, or a button prepared while scaled away would return
    // to that size after a touch.
    if (std::hypot(scale.x, scale.y, scale.z) >= 0.00001f)
        _defaultScale = scale;
}

void BaseButton::SetOnOff(bool isOnFlag)
{
    Prepare();
    isOn = isOnFlag;
    SetOnOffImage(isOnFlag);
}

void BaseButton::SetOnOffImage(bool on)
{
    SetImage(on ? onSprite : offSprite);
    SetColor(on ? colorOnSprite : colorOffSprite);
}

void BaseButton::SetEnable(bool isEnableFlag)
{
    Prepare();
    // Must come before isEnable changes: SetTouchAnimation does nothing on a disabled button,
    // which would then stay shrunk.
    if (!isEnableFlag && touchStatus != TouchStatus::TOUCH_UP)
        SetTouchAnimation(false); // its release will change nothing any more
    isEnable = isEnableFlag;
    SinkFace(false);
    if (CanvasGroup* group = Get<CanvasGroup>(); group && isTranslucentWhenDisable)
        group->SetAlpha(isEnable ? 1 : DISABLED_ALPHA);

    Image* image = GetImage();
    if (!image)
        return;

    const bool hasLayer = _disableType == DisableType::LAYER && _disableImage;
    if (hasLayer)
    {
        _disableImage->GetNode().SetActive(!isEnable);
        _disableImage->GetNode().SetSize(GetNode().Size());
    }
    if (!isEnable)
    {
        // With a layer, the button's own image keeps its sprite and color.
        Image& shown = hasLayer ? *_disableImage : *image;
        shown.SetSprite(disableSprite);
        shown.SetColor(colorDisableSprite);
    }
    else if (offSprite)
    {
        image->SetSprite(offSprite);
        image->SetColor(colorOffSprite);
    }
}

void BaseButton::SetDisableAsLastSibling()
{
    if (_disableImage)
        _disableImage->GetNode().ToFront();
}

void BaseButton::SetTouchAnimation(bool isTouching)
{
    if (!isEnable)
        return;
    switch (buttonAnimationParam)
    {
    case ButtonAnimationList::NONE:
        return;
    case ButtonAnimationList::IMAGE:
        SetOnOffImage(isTouching);
        SinkFace(isTouching);
        return;
    case ButtonAnimationList::SCALE:
        // The running tween is ended first, so that press and release do not pull at the scale
        // together.
        buttonAnimTween.Kill();
        const float share = isTouching ? BUTTON_SCALE_SIZE : 1;
        const Vec3 scale{_defaultScale.x * share, _defaultScale.y * share, _defaultScale.z * share};
        buttonAnimTween =
            Tween::Scale(GetNode(), scale, SCALE_ANIM_TIME).SetEase(Ease::OutExpo).SetTime(TimeKind::Real);
    }
}

void BaseButton::SinkFace(bool isSunk)
{
    // Moves only on a change, so each sinking has one rise: a face at 10 goes to 7 and back to 10,
    // however often the same state is asked for.
    if (_face && std::exchange(_isFaceSunk, isSunk) != isSunk)
        _face->SetY(_face->Position().y + (isSunk ? -FACE_DEPTH : FACE_DEPTH));
}

// ---- Touches ----

void BaseButton::OnPointerDown(const PointerEvent& event)
{
    const double now = Clock::Now();
    // An ignored press does not renew the time: after one at 10.0 seconds, a press at 10.15 is
    // dropped, but one at 10.25 counts if the first has ended.
    if (event.isDrag || now - lastPointerDownTime <= REPEAT_TIME || touchStatus == TouchStatus::TOUCH_DOWN ||
        Touch::Count() >= 2)
        return;
    lastPointerDownTime = now;
    pointerPosition = event.position;
    touchStatus = TouchStatus::TOUCH_DOWN;
    SetTouchAnimation(true);
    longTapRoutine = CallLater(LONG_TAP_TIME, TimeKind::Real,
                               [self = Ptr(this)]
                               {
                                   if (self)
                                       self->LongTap();
                               });
}

void BaseButton::LongTap()
{
    // The finger may have left before the timer ran out; OnPointerExit does not cancel the timer
    // but sets TOUCH_UP.
    if (touchStatus == TouchStatus::TOUCH_UP || !isEnable)
        return;
    touchStatus = TouchStatus::LONG_TAP;
    if (buttonSe != ButtonSeList::NONE)
        PlayButtonSe(subSounds.buttonSeLongTap, subSounds.customSeLongTap);
    onLongTap.Publish();
}

void BaseButton::OnPointerUp(const PointerEvent& event)
{
    if (auto routine = std::exchange(longTapRoutine, {}))
        routine->Cancel();
    if (event.isDrag)
    {
        SetTouchAnimation(false);
        return;
    }
    if (!isEnable)
    {
        if (touchStatus != TouchStatus::TOUCH_DOWN)
            return;
        PlayButtonSe(subSounds.buttonSeInvalid, subSounds.customSeInvalid);
        onClickAtDisabled.Publish(); // the exit that follows ends the press
        return;
    }
    const TouchStatus ended = touchStatus;
    // A long tap ends with its release event and does not become a click.
    if (ended == TouchStatus::LONG_TAP)
        onLongTapRelease.Publish();
    SetTouchAnimation(false);
    if (ended == TouchStatus::TOUCH_DOWN)
        Click();
    // Set here so that an exit after this release does not publish onLongTapRelease a second time.
    touchStatus = TouchStatus::TOUCH_UP;
}

void BaseButton::Click()
{
    // Read before the flip below: a button that was on turns off and plays the off sound.
    const bool turnsOff = isOnOffButton && isOn;
    if (isOnOffButton)
    {
        isOn = !isOn;
        SetOnOffImage(isOn);
        onClickToggle.Publish(this);
    }
    if (turnsOff)
        PlayButtonSe(subSounds.buttonSeOff, subSounds.customSeOff);
    else
        PlayButtonSe(buttonSe, customSE);
    onClick.Publish();
}

void BaseButton::OnPointerExit(const PointerEvent&)
{
    SetTouchAnimation(false);
    if (touchStatus == TouchStatus::LONG_TAP)
        onLongTapRelease.Publish();
    touchStatus = TouchStatus::TOUCH_UP;
    onPointerExit.Publish();
}

#pragma once

#include "core/util/YarboEnum.h"
#include "engine/base/Tween.h"
#include "engine/view/draw/Sprite.h"
#include "engine/view/ui/Touch.h"

namespace engine
{
class Image;
}

/// The sound of a control: a name of its own, or the usual one of its kind. Silent until there is master data.
void PlayButtonSe(ButtonSeList kind, const std::string& customSe = {});

/// A button with a picture. A short press is a click and one of 0.2 seconds a long tap; it may stay on after a tap, and
/// be switched off.
class BaseButton : public Component, public PressHandler
{
public:
    MEMBER_ENUM(DisableType, int,
                SPRITE = 0, // the button's own picture changes
                LAYER = 1   // another one lies over it
    )

    /// The sounds beside that of a click.
    struct SubSounds : Record
    {
        ButtonSeList buttonSeOff = ButtonSeList::MAIN; // from on to off
        std::string customSeOff;
        ButtonSeList buttonSeInvalid = ButtonSeList::MAIN; // tapped while it is switched off
        std::string customSeInvalid;
        ButtonSeList buttonSeLongTap = ButtonSeList::MAIN;
        std::string customSeLongTap;
        FIELDS(Record, buttonSeOff, customSeOff, buttonSeInvalid, customSeInvalid, buttonSeLongTap, customSeLongTap)
    };

    Event<> onClick;
    Event<> onClickAtDisabled;
    Event<> onLongTap;
    Event<> onLongTapRelease;
    Event<> onPointerExit;
    /// After a tap has changed an on/off button, before its sound and onClick.
    Event<BaseButton*> onClickToggle;

    Image* GetImage() const;
    void SetImage(Sprite sprite);
    void SetColor(const Color& color);
    void SetVisible(bool isVisible) { GetNode().SetActive(isVisible); }

    bool IsOn() const { return isOn; }
    void SetOnOff(bool isOnFlag);
    void SetOnOffButton(bool isOnOff) { isOnOffButton = isOnOff; }
    /// Shows the on or the off look.
    virtual void SetOnOffImage(bool on);
    // Count from the next SetOnOffImage on.
    void SetOnSpriteColor(const Color& color) { colorOnSprite = color; }
    void SetOffSpriteColor(const Color& color) { colorOffSprite = color; }

    bool IsEnable() const { return isEnable; }
    /// One that is disabled still takes taps, and tells onClickAtDisabled.
    virtual void SetEnable(bool isEnableFlag);
    void SetDisableAsLastSibling();

    const std::string& GetButtonIdentifier() const { return _buttonIdentifier; }
    void SetButtonIdentifier(std::string identifier) { _buttonIdentifier = std::move(identifier); }
    void SetButtonSe(ButtonSeList kind) { buttonSe = kind; }
    void SetCustomSE(std::string name) { customSE = std::move(name); }
    /// The scale at rest.
    void SetDefaultScale(Vec3 scale);
    /// Of the last press, in the world.
    Vec2 GetPointerPosition() const { return pointerPosition; }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;

    /// Takes the looks that the layout left out from the picture. Happens by itself, but some need it earlier.
    void Prepare();

    FIELDS(Component, subSounds, buttonSe, customSE, _disableType, _disableImage, buttonAnimationParam, _face,
           isTranslucentWhenDisable, colorOffSprite, offSprite, colorOnSprite, onSprite, colorDisableSprite,
           disableSprite, isOnOffButton, isOn, isEnable, onClick, onClickAtDisabled, onLongTap, onLongTapRelease,
           onPointerExit, onClickToggle, _buttonIdentifier)

protected:
    void Created() override { Prepare(); }
    virtual void WakeUp();
    void FillSprites();

private:
    enum class TouchStatus
    {
        TOUCH_UP,
        TOUCH_DOWN,
        LONG_TAP,
    };

    void Click();
    void LongTap();
    void SetTouchAnimation(bool isTouching);
    void SinkFace(bool isSunk);

    TouchStatus touchStatus = TouchStatus::TOUCH_UP;
    SubSounds subSounds;
    ButtonSeList buttonSe = ButtonSeList::MAIN;
    std::string customSE;
    DisableType _disableType = DisableType::SPRITE;
    OptionalPtr<Image> _disableImage;
    ButtonAnimationList buttonAnimationParam = ButtonAnimationList::NONE;
    OptionalPtr<Node> _face; // what is written on it goes down with a pressed picture
    bool _isFaceSunk = false;
    bool isTranslucentWhenDisable = false;
    Color colorOffSprite;
    Sprite offSprite;
    Color colorOnSprite;
    Sprite onSprite;
    Color colorDisableSprite;
    Sprite disableSprite;
    bool isOnOffButton = false;
    bool isOn = true;
    bool isEnable = true;
    Vec3 _defaultScale{1, 1, 1};
    mutable Ptr<Image> _image;
    Vec2 pointerPosition;
    std::optional<CancelSource> longTapRoutine;
    double lastPointerDownTime = 0;
    std::string _buttonIdentifier;
    Tween buttonAnimTween;
    bool _isPrepared = false;
};

class BaseImageButton final : public BaseButton
{
};

#pragma once

#include "engine/base/Tween.h"
#include "engine/view/ui/Touch.h"

class BaseText;
class TutorialFocusTarget;
struct DTOTutorial;
namespace engine
{
class CanvasGroup;
class Image;
class SolidColor;
} // namespace engine

NAMED_ENUM(TutorialUnitType, int, WAIT = 0, MESSAGE_ONLY = 1, TIPS_ONLY = 2, FOCUS_TAP = 3, FOCUS_ONLY = 4, OBSERVE = 5,
           TUTORIAL_CLEAR = 6)

/// Draws controls of the page once more, over the mask. They stay where they are in the tree, so they go on moving and
/// loading, and a page that ends leaves nothing of itself behind in the guide.
class TutorialSpotlight final : public Component
{
public:
    void Light(std::vector<Ptr<Node>> controls);

private:
    void Draw(DrawList& list) override;

    std::vector<Ptr<Node>> _controls;
};

/// What one row of /tutorial lays over the page. It takes all touches from the start of its row, before it is seen.
class TutorialBaseUnit : public Component
{
public:
    Ptr<CanvasGroup> _uiCanvasGroup;
    OptionalPtr<Node> _progressObject;
    OptionalPtr<Node> _background;
    TutorialUnitType unitType = TutorialUnitType::WAIT;
    FIELDS(Component, _uiCanvasGroup, _progressObject, _background, unitType)

    /// The player has done what the unit asks for.
    std::function<void()> onAnswer;

    virtual void SetData(const DTOTutorial& row, bool isShowProgress);
    virtual bool CanShow() const { return true; }
    virtual void Show(bool show);
    bool IsShow() const { return _isShow; }

protected:
    /// Once for a row, and not before the unit is seen.
    void Answer();

    const DTOTutorial* _data = nullptr;

private:
    bool _isShow = false;
    Tween _fade;
};

class TutorialObserveUnit final : public TutorialBaseUnit
{
public:
    Ptr<SolidColor> _cover;
    FIELDS(TutorialBaseUnit, _cover)

    void SetBlocksTouches(bool blocks);
};

/// Words on a sheet. The controls that have the row's id shine through the mask.
class TutorialMessageUnit : public TutorialBaseUnit, public ClickHandler
{
public:
    Ptr<BaseText> _message;
    Ptr<TutorialSpotlight> _spotlight;
    FIELDS(TutorialBaseUnit, _message, _spotlight)

    void SetData(const DTOTutorial& row, bool isShowProgress) override;
    void Show(bool show) override;
    void OnPointerClick(const PointerEvent&) override;
};

class TutorialTipsOnlyUnit final : public TutorialBaseUnit, public ClickHandler
{
public:
    Ptr<Image> _tips;
    FIELDS(TutorialBaseUnit, _tips)

    void SetData(const DTOTutorial& row, bool isShowProgress) override;
    void OnPointerClick(const PointerEvent&) override { Answer(); }

private:
    Task<> LoadTips();
};

/// Points at one control of the page, and follows it. Of several that have the row's id it takes the last.
class TutorialFocusUnit : public TutorialBaseUnit
{
public:
    Ptr<TutorialSpotlight> _spotlight;
    Ptr<Node> _focus; // lies on the control
    Ptr<Node> _focusTapIcon;
    Ptr<Node> _arrow; // the icon's moving part
    float _tapYpos = -20;
    FIELDS(TutorialBaseUnit, _spotlight, _focus, _focusTapIcon, _arrow, _tapYpos)

    bool CanShow() const override;
    void Show(bool show) override;
    void OnClickTap();

protected:
    /// Hands the tap on to the page.
    virtual void Forward(Node& /*control*/) {}
    virtual bool ShowsIcon(const TutorialFocusTarget& target) const = 0;

private:
    void Update() override;
    void Follow();

    Ptr<TutorialFocusTarget> _target;
};

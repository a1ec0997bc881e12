/*
 * The visible parts of the guide: messages, pictures, pointers at controls, and the progress
 * gauge. `SetData` fills a unit while it is hidden, `Show` fades it in, and `Answer` calls
 * `onAnswer` once to tell the row's task that the player has reacted. Messages light up whatever
 * controls are marked for their row; focus units pick one of them, follow it each frame and may
 * pass the tap on to it.
 */
#include "title/tutorial/TutorialUnits.h"

#include "api/userdata/Store.h"
#include "api/userdata/UserInfo.h"
#include "controls/button/BaseButton.h"
#include "controls/gauge/CommonGauge.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "controls/tutorial/TutorialFocusTarget.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Fade.h"
#include "engine/view/ui/Image.h"
#include "engine/view/ui/SolidColor.h"
#include "masterdata/Cells.h"
#include "masterdata/Constant.h"
#include "masterdata/tables/Tutorial.h"
#include "rules/StoryText.h"
#include "title/tutorial/TutorialScript.h"

COMPONENT(TutorialSpotlight)
COMPONENT(TutorialObserveUnit)
COMPONENT(TutorialMessageUnit)
COMPONENT(TutorialTipsOnlyUnit)

void TutorialSpotlight::Light(std::vector<Ptr<Node>> controls)
{
    _controls = std::move(controls);
    Redraw();
}

// Draws the controls once more at this node's turn, which puts them above whatever the guide has
// drawn before. Those gone or inactive are left out.
void TutorialSpotlight::Draw(DrawList& list)
{
    for (const Ptr<Node>& control : _controls)
        if (control && control->IsActiveInTree())
            Tree::Draw(*control, list);
}

// ---- What all units do ----

void TutorialBaseUnit::SetData(const DTOTutorial& row, bool isShowProgress)
{
    _data = &row;
    // An answer left over from an earlier row must not be given for this one.
    onAnswer = {};
    GetNode().SetActive(true);
    if (_progressObject)
        _progressObject->SetActive(isShowProgress);
    if (_background)
        _background->SetActive(row.mask != 1);
    // A virtual call, so derived units also put out their spotlight and pointer.
    Show(false);
}

void TutorialBaseUnit::Show(bool show)
{
    constexpr double fadeTime = 0.1;
    // Set before the fade is over: taps count from the first frame.
    _isShow = show;
    // An earlier fade would otherwise go on changing the alpha set below.
    _fade.Kill();
    if (!show)
        return _uiCanvasGroup->SetAlpha(0);
    _fade = Fade(*_uiCanvasGroup, 1, fadeTime).SetEase(Ease::Linear).SetTime(TimeKind::Real);
}

void TutorialBaseUnit::Answer()
{
    // Emptied before the call, so a second tap finds nothing, even during the call itself.
    if (_isShow && onAnswer)
        std::exchange(onAnswer, {})();
}

class TutorialWaitUnit final : public TutorialBaseUnit
{
};
COMPONENT(TutorialWaitUnit)

class TutorialClearUnit final : public TutorialBaseUnit
{
};
COMPONENT(TutorialClearUnit)

void TutorialObserveUnit::SetBlocksTouches(bool blocks)
{
    _cover->SetEnabled(blocks);
}

// ---- Words and pictures ----

void TutorialMessageUnit::SetData(const DTOTutorial& row, bool isShowProgress)
{
    TutorialBaseUnit::SetData(row, isShowProgress);
    // Line breaks are put in before the name, so the player's name is never searched for them.
    _message->SetText(StoryUtil::ReplaceUserName(Cells::WithLineBreaks(row.text)));
}

void TutorialMessageUnit::Show(bool show)
{
    TutorialBaseUnit::Show(show);
    std::vector<Ptr<Node>> controls;
    if (show)
        for (TutorialFocusTarget* target : TutorialFocusTarget::FindAll(_data->id))
        {
            controls.emplace_back(&target->GetNode());
            target->afterFocusEvent.Publish();
        }
    // When hiding, the list is empty, which puts the light out.
    _spotlight->Light(std::move(controls));
}

void TutorialMessageUnit::OnPointerClick(const PointerEvent&)
{
    // A row that ended without waiting has no `onAnswer`; tapping its message makes no sound.
    if (!IsShow() || !onAnswer)
        return;
    YarboSoundManager::Instance().PlaySe("se_main");
    // The message may stay on screen after the answer, so its light is put out here.
    _spotlight->Light({});
    Answer();
}

/// A message beside a member, who is moved by his layout.
class TutorialMemberMessageUnit final : public TutorialMessageUnit
{
};
COMPONENT(TutorialMemberMessageUnit)

/// A message under the row's picture.
class TutorialMemberMessageTipsUnit final : public TutorialMessageUnit
{
public:
    Ptr<Image> _tips;
    FIELDS(TutorialMessageUnit, _tips)

    void SetData(const DTOTutorial& row, bool isShowProgress) override
    {
        TutorialMessageUnit::SetData(row, isShowProgress);
        // Not awaited: the words can be read before the picture arrives.
        SpriteLoader::LoadCommonTipsImage(row.tips, _tips).Forget();
    }
};
COMPONENT(TutorialMemberMessageTipsUnit)

void TutorialTipsOnlyUnit::SetData(const DTOTutorial& row, bool isShowProgress)
{
    TutorialBaseUnit::SetData(row, isShowProgress);
    LoadTips().Forget();
}

Task<> TutorialTipsOnlyUnit::LoadTips()
{
    // Hidden until the new picture is there, or the one of an earlier row would be seen meanwhile.
    _tips->GetNode().SetActive(false);
    co_await SpriteLoader::LoadCommonTipsImage(_data->tips, _tips);
    // The unit may have been destroyed during the load.
    if (!Exists())
        co_return;
    _tips->SetNativeSize();
    _tips->GetNode().SetActive(true);
}

// ---- Pointing ----

bool TutorialFocusUnit::CanShow() const
{
    // False makes the row's task wait until the page has a control marked for it.
    return !TutorialFocusTarget::FindAll(_data->id).empty();
}

void TutorialFocusUnit::Show(bool show)
{
    TutorialBaseUnit::Show(show);
    _target = {};
    const auto targets = show ? TutorialFocusTarget::FindAll(_data->id) : std::vector<TutorialFocusTarget*>();
    _focus->SetActive(!targets.empty());
    if (targets.empty())
        return _spotlight->Light({});

    // When several controls are marked, the last one found is pointed at, though all of them
    // receive the event below.
    _target = targets.back();
    _spotlight->Light({&_target->GetNode()});
    _focusTapIcon->SetActive(ShowsIcon(*_target));
    Follow();
    for (TutorialFocusTarget* target : targets)
        target->afterFocusEvent.Publish();
}

void TutorialFocusUnit::Update()
{
    if (!IsShow())
        return;
    if (_target && _target->GetNode().IsActiveInTree())
        return Follow();
    // Its page has taken the control away: nobody could tap it any more.
    Answer();
    // Must follow `Answer`, which does nothing once the unit is hidden.
    Show(false);
}

void TutorialFocusUnit::Follow()
{
    const Node& control = _target->GetNode();
    const Node& screen = *_focus->Parent();
    // The control sits elsewhere in the tree, so its corners go through world space into that of
    // the focus's parent.
    const Rect place{screen.ToLocal(control.ToWorld(control.Area().min)),
                     screen.ToLocal(control.ToWorld(control.Area().max))};
    // A mirrored control would give a negative size.
    _focus->SetSizeDelta({std::abs(place.Size().x), std::abs(place.Size().y)});
    _focus->SetPosition(place.Centre());

    // Distance between the centres of focus and icon. Heights of 100 and 60 with `_tapYpos` 10
    // give 50 - 10 + 30 = 70, so the icon overlaps the focus by 10.
    const float away = _focus->Height() / 2 - _tapYpos + _focusTapIcon->Height() / 2;
    // Continuing that example with the centre at -300, the icon's lower edge would be at -300 - 70
    // - 30 = -400. If the screen ends at -380, the icon goes above, turned upside down.
    const bool lacksRoomBelow = place.Centre().y - away - _focusTapIcon->Height() / 2 < screen.Area().min.y;
    const bool isAbove = _target->_isReverse || lacksRoomBelow;
    _focusTapIcon->SetRotation(isAbove ? 180 : 0);
    _focusTapIcon->SetScale(_target->_scale);
    // A `_posY` other than 0 replaces the computed height, but the icon's rotation still follows
    // `isAbove`.
    _focusTapIcon->SetPosition({_target->_posX, _target->_posY != 0 ? _target->_posY : isAbove ? away : -away});
    _arrow->SetY(_target->_arrowPadding);
}

void TutorialFocusUnit::OnClickTap()
{
    if (!IsShow() || !onAnswer || !_target)
        return;
    YarboSoundManager::Instance().PlaySe("se_main");
    // Before `Answer`, because the row's action may open another page and take the control away.
    Forward(_target->GetNode());
    Answer();
    Show(false);
}

/// Shows the control; a tap anywhere leads on.
class TutorialFocusOnlyUnit final : public TutorialFocusUnit
{
    bool ShowsIcon(const TutorialFocusTarget& target) const override { return target._isShowTapIconObject; }
};
COMPONENT(TutorialFocusOnlyUnit, OnClickTap)

/// Only a tap on the control leads on, and does what the control does.
class TutorialFocusTapUnit final : public TutorialFocusUnit
{
    bool ShowsIcon(const TutorialFocusTarget&) const override { return true; }

    void Forward(Node& control) override
    {
        // The script comes first; the control's own button is clicked only when the script has not
        // handled the tap and the row asks for it with copyButton 1.
        if (TutorialScript::ForwardTap(_data->id) || _data->copyButton != 1)
            return;
        if (auto* button = control.GetInChildren<BaseButton>(false))
            button->onClick.Publish();
    }
};
COMPONENT(TutorialFocusTapUnit, OnClickTap)

/// How far the player is, the step under way included.
class TutorialProgress final : public Component
{
public:
    Ptr<CommonGauge> _slider;
    Ptr<BaseText> _text;
    FIELDS(Component, _slider, _text)

private:
    void Update() override
    {
        const auto& user = Store<UserInfo>().user;
        // Redraws only when the step has changed; the initial -1 brings about the first drawing.
        if (!user || std::exchange(_shownStep, user->tutorial) == user->tutorial)
            return;
        // If the constant were 20, step 4 would give 5 / 20 = 25%, and step 20 would give 21 / 20,
        // cut to 100%.
        const float share = std::min(1.0f, float(user->tutorial + 1) / float(Constant::TUTORIAL_COMPLETE_FLAG()));
        _slider->SetValue(share);
        _text->SetText(fmt::format("{:02}%", std::lround(share * 100)));
    }

    int _shownStep = -1;
};
COMPONENT(TutorialProgress)

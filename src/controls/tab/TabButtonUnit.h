/*
 * A tab that knows its id and forwards clicks, but leaves it to its owner to decide which tab is
 * on. The owner calls Initialize for id, text and callback, then SetOnOff at each change. The on
 * state is kept in the button, not here.
 */
#pragma once

#include "controls/button/BaseTextButton.h"

class BadgeUnit;

/// One tab of a TabController.
class TabButtonUnit final : public Component
{
public:
    /// An empty name leaves the template's.
    void Initialize(int id, std::string name, std::function<void(int id)> onClickCallback);
    void SetOnOff(bool isOn);
    void SetEnable(bool isEnable) { _button->SetEnable(isEnable); }

    bool IsOn() const { return _button->IsOn(); }
    int GetId() const { return _id; }
    BaseTextButton& GetButton() const { return *_button; }
    // May be null, as the badge is optional.
    BadgeUnit* Badge() const { return _badge; }

    void OnClick();

    FIELDS(Component, _button, _badge, _textColorOn, _textColorOff)

private:
    Ptr<BaseTextButton> _button;
    OptionalPtr<BadgeUnit> _badge;
    YarboConfig::FontColorType _textColorOn = YarboConfig::FontColorType::white1;
    YarboConfig::FontColorType _textColorOff = YarboConfig::FontColorType::black1;
    int _id = 0;
    std::function<void(int)> _onClickCallback;
};

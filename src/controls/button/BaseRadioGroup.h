#pragma once

#include "controls/button/BaseButton.h"

/// Buttons of which one is on.
class BaseRadioGroup final : public Component
{
public:
    /// The button that was chosen. It comes before that button's sound and onClick.
    Event<BaseButton*> onRadioChanged;
    /// A tap while the group is not enabled.
    Event<> onChangeAtDisabled;
    bool allowSameTabClickCallback = false; // a tap on the chosen button tells onRadioChanged again
    bool isEnable = true;

    /// Null when none is on.
    BaseButton* GetActiveButton();
    const std::vector<Ptr<BaseButton>>& GetToggles() const { return _toggles; }
    /// For one that takes no part in the group's taps.
    void AddToggle(BaseButton* button);

    void ChangeSelectTab(int index, bool isCallCallback = false);
    void ChangeSelectTab(BaseButton* button, bool isCallCallback = false);

    /// Null when there is none.
    BaseButton* FindButtonById(std::string_view buttonIdentifier) const;
    /// -1 when there is none.
    int GetButtonIndex(std::string_view buttonIdentifier) const;
    void SetEnableByIndex(int index, bool enable);

    FIELDS(Component, _toggles, onRadioChanged, onChangeAtDisabled, allowSameTabClickCallback, isEnable)

protected:
    void Created() override { Prepare(); }

private:
    void Prepare();
    void OnClickToggle(BaseButton* clicked);
    int IndexOf(const BaseButton* button) const;

    std::vector<Ptr<BaseButton>> _toggles;
    Ptr<BaseButton> activeButton;
    bool _isPrepared = false;
};

/*
 * Moves the choice between the buttons of a list. A tap arrives through a button's onClickToggle
 * when the button has already flipped itself, so OnClickToggle either accepts the flip or undoes
 * it; ChangeSelectTab makes the same choice from code. Both keep the result in activeButton, which
 * Prepare fills at first from the button that is laid out as on.
 */
#include "controls/button/BaseRadioGroup.h"

#include "engine/base/ComponentClass.h"

COMPONENT(BaseRadioGroup)

/// Pages may choose a tab before the group is shown for the first time.
void BaseRadioGroup::Prepare()
{
    // The flag is set before the work, so that Created and an earlier call from a page subscribe
    // once between them. A second subscription would run OnClickToggle twice for a tap.
    if (std::exchange(_isPrepared, true))
        return;
    for (const Ptr<BaseButton>& toggle : _toggles)
    {
        toggle->SetOnOffButton(true);
        if (toggle->IsEnable())
            toggle->SetOnOff(toggle->IsOn());
        else
            toggle->SetEnable(false);
        Keep(toggle->onClickToggle.Subscribe([this](BaseButton* clicked) { OnClickToggle(clicked); }));
        // The first button that is on wins: with off, on, on it is the one at index 1.
        if (!activeButton && toggle->IsOn())
            activeButton = toggle;
    }
}

void BaseRadioGroup::OnClickToggle(BaseButton* clicked)
{
    // The tap has just turned the chosen button off, so it is put on again and nobody is told.
    if (clicked == activeButton && !allowSameTabClickCallback)
    {
        clicked->SetOnOff(true);
        return;
    }
    if (!isEnable)
    {
        clicked->SetOnOff(false);
        onChangeAtDisabled.Publish();
        return;
    }
    // Set before the event goes out, so a listener that asks GetActiveButton gets the new one.
    activeButton = clicked;
    for (const Ptr<BaseButton>& toggle : _toggles)
    {
        if (!toggle || toggle == clicked)
            continue;
        if (toggle->IsEnable())
            toggle->SetOnOff(false);
        else
            toggle->SetEnable(false);
    }
    clicked->SetOnOff(true);
    onRadioChanged.Publish(clicked);
}

BaseButton* BaseRadioGroup::GetActiveButton()
{
    Prepare();
    return activeButton;
}

// Taps are subscribed in Prepare alone. A button added after that can be chosen by
// ChangeSelectTab, and goes off when another is tapped, but its own taps are not heard here.
// Adding one twice changes nothing.
void BaseRadioGroup::AddToggle(BaseButton* button)
{
    if (IndexOf(button) < 0)
        _toggles.push_back(button);
}

// An index out of range, such as the -1 of GetButtonIndex, does nothing.
void BaseRadioGroup::ChangeSelectTab(int index, bool isCallCallback)
{
    if (index >= 0 && index < static_cast<int>(_toggles.size()))
        ChangeSelectTab(_toggles[index].Get(), isCallCallback);
}

// Needs Prepare first: without it activeButton would still be null, and the button laid out as on
// would stay on beside the new one. The group's isEnable is not asked, as it holds back taps only.
void BaseRadioGroup::ChangeSelectTab(BaseButton* button, bool isCallCallback)
{
    Prepare();
    if (!button || button == activeButton || IndexOf(button) < 0)
        return;
    if (activeButton)
        activeButton->SetOnOff(false);
    activeButton = button;
    button->SetOnOff(true);
    if (isCallCallback)
        onRadioChanged.Publish(button);
}

BaseButton* BaseRadioGroup::FindButtonById(std::string_view buttonIdentifier) const
{
    const int index = GetButtonIndex(buttonIdentifier);
    return index < 0 ? nullptr : _toggles[index].Get();
}

int BaseRadioGroup::GetButtonIndex(std::string_view buttonIdentifier) const
{
    // Of two buttons with the same identifier the first is found.
    const auto found = std::ranges::find_if(_toggles, [&](const auto& toggle)
                                            { return toggle && toggle->GetButtonIdentifier() == buttonIdentifier; });
    return found == _toggles.end() ? -1 : static_cast<int>(found - _toggles.begin());
}

void BaseRadioGroup::SetEnableByIndex(int index, bool enable)
{
    if (index >= 0 && index < static_cast<int>(_toggles.size()) && _toggles[index])
        _toggles[index]->SetEnable(enable);
}

int BaseRadioGroup::IndexOf(const BaseButton* button) const
{
    const auto found = std::ranges::find_if(_toggles, [&](const auto& toggle) { return toggle.Get() == button; });
    return found == _toggles.end() ? -1 : static_cast<int>(found - _toggles.begin());
}

/*
 * Passes a tab's text and state on to its button, and answers a click by handing its id to the
 * callback.
 */
#include "controls/tab/TabButtonUnit.h"

#include "engine/base/ComponentClass.h"

COMPONENT(TabButtonUnit, OnClick)

void TabButtonUnit::Initialize(int id, std::string name, std::function<void(int)> onClickCallback)
{
    _id = id;
    _onClickCallback = std::move(onClickCallback);
    _button->Prepare();
    _button->SetText(std::move(name));
}

void TabButtonUnit::SetOnOff(bool isOn)
{
    _button->SetOnOff(isOn);
    _button->SetTextColor(isOn ? _textColorOn : _textColorOff);
}

void TabButtonUnit::OnClick()
{
    // Without a callback a click does nothing.
    if (_onClickCallback)
        _onClickCallback(_id);
}

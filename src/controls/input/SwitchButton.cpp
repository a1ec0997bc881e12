/*
 * Each tap moves to the next id and tells the callback; with no ids it does nothing.
 */
#include "controls/input/SwitchButton.h"

#include "controls/button/BaseTextButton.h"
#include "engine/base/ComponentClass.h"

COMPONENT(SwitchButton, OnClick)

void SwitchButton::Init(std::vector<int> idList)
{
    _idList = std::move(idList);
    _currentId = _idList.empty() ? 0 : _idList.front();
}

void SwitchButton::SetText(std::string name)
{
    _button->SetText(std::move(name));
}

void SwitchButton::OnClick()
{
    if (_idList.empty())
        return;
    const auto current = std::ranges::find(_idList, _currentId);
    // The last id and one that is not in the list both lead to the front: with 3, 5, 8, after 8 or
    // 4 comes 3.
    _currentId = _idList.end() - current > 1 ? current[1] : _idList.front();
    if (callBackSelect)
        callBackSelect(_currentId);
}

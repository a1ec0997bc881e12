/*
 * Runs a row of tab buttons. The controller numbers the tabs in the order of its node's children;
 * a click goes from the button through its stored callback to the controller, which switches the
 * tabs and then tells its owner.
 */
#include "controls/tab/TabType2Controller.h"

#include "engine/base/ComponentClass.h"

COMPONENT(TabType2ButtonUnit, OnClick)
COMPONENT(TabType2Controller)

void TabType2ButtonUnit::Initialize(int id, std::function<void(int)> onClickCallback)
{
    _id = id;
    _onClickCallback = std::move(onClickCallback);
    _button->Prepare();
}

void TabType2ButtonUnit::SetOnOff(bool isOn)
{
    _button->SetOnOff(isOn);
    _rtButtonText->SetPosition({0, isOn ? _textTopPosOn : _textTopPosOff});
}

void TabType2ButtonUnit::OnClick()
{
    if (_onClickCallback)
        _onClickCallback(_id);
}

void TabType2Controller::Initialize(InitData initData)
{
    _initData = std::move(initData);
    _tabButtonList.clear();
    for (const Node* child : GetNode().Children())
        if (auto* tab = child->Get<TabType2ButtonUnit>())
        {
            // The list's size before the push is the tab's own index, so the first tab gets 0.
            tab->Initialize(static_cast<int>(_tabButtonList.size()), [this](int id) { OnClickTab(id); });
            _tabButtonList.push_back(tab);
        }
    SetSelected(_initData.initIndex);
}

void TabType2Controller::SetSelected(int id)
{
    // An id outside the list, such as -1, turns all tabs off and is still kept.
    _currentIndex = id;
    for (int i = 0; i < std::ssize(_tabButtonList); ++i)
        _tabButtonList[i]->SetOnOff(i == id);
}

void TabType2Controller::OnClickTab(int id)
{
    if (id == _currentIndex)
        return;
    // Switching first lets the owner's callback read the new tab from CurrentIndex().
    SetSelected(id);
    if (_initData.onClickTab)
        _initData.onClickTab(id);
}

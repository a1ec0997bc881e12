#pragma once

#include "controls/button/BaseTextButton.h"

/// A tab that lifts its label while it is on.
class TabType2ButtonUnit final : public Component
{
public:
    void Initialize(int id, std::function<void(int id)> onClickCallback);
    void SetOnOff(bool isOn);
    void OnClick();

    FIELDS(Component, _button, _rtButtonText, _textTopPosOn, _textTopPosOff)

private:
    Ptr<BaseTextButton> _button;
    Ptr<Node> _rtButtonText;
    float _textTopPosOn = 0;
    float _textTopPosOff = 0;
    int _id = 0;
    std::function<void(int)> _onClickCallback;
};

/// Drives the tabs that stand in the layout as its children.
class TabType2Controller final : public Component
{
public:
    struct InitData
    {
        int initIndex = 0;
        std::function<void(int id)> onClickTab; // not for the tab that is on
    };

    void Initialize(InitData initData);
    void SetSelected(int id);
    int CurrentIndex() const { return _currentIndex; }

private:
    void OnClickTab(int id);

    std::vector<Ptr<TabType2ButtonUnit>> _tabButtonList;
    InitData _initData;
    int _currentIndex = 0;
};

#pragma once

#include "engine/base/Node.h"

class BaseTextButton;

/// A button that steps through a list of ids.
class SwitchButton final : public Component
{
public:
    std::function<void(int id)> callBackSelect;

    void Init(std::vector<int> idList);
    /// Without the callback.
    void SelectId(int id) { _currentId = id; }
    void SetText(std::string name);
    void OnClick();

    FIELDS(Component, _button)

private:
    std::vector<int> _idList;
    Ptr<BaseTextButton> _button;
    int _currentId = 0;
};

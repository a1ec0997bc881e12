#pragma once

#include "engine/base/Node.h"

class BaseButton;
class BaseText;

/// Picks a quantity by minus, plus, least and most; a long press counts faster and faster: ui/quantity.
class SelectionInputNumberUnit final : public Component
{
public:
    /// After every change, and every try at one.
    std::function<void(int value)> callBack;

    /// The value becomes the least one.
    void SetNumber(int minNumber, int maxNumber);
    /// Also outside the bounds.
    void SetCurrentNumber(int number);
    int GetNumber() const { return _currentNumber.Get(); }
    Observed<int>& CurrentNumber() { return _currentNumber; }

    void SetEnable(bool b);
    /// For a tap while the whole unit is disabled; not for one on a button whose bound is reached.
    void SetClickAtDisableAction(std::function<void()> action) { _clickAtDisableAction = std::move(action); }

    void OnClick(bool increase = true);
    void OnClickMinMax(bool max = true);
    void OnClickAtDisabled();
    void OnLongTap(bool increment = true);
    void OnLongTapRelease() { _longTapType = LongTapType::NONE; }

    FIELDS(Component, _resetButton, _maxButton, _increaseButton, _decreaseButton, _itemNumber, _minInterval,
           _maxInterval, _decreaseInterval)

protected:
    void Update() override;
    void Disabled() override { OnLongTapRelease(); }

private:
    enum class LongTapType
    {
        NONE,
        INCREASE,
        DECREASE,
    };

    void EnableButtons(bool down, bool up);

    OptionalPtr<BaseButton> _resetButton;
    OptionalPtr<BaseButton> _maxButton;
    Ptr<BaseButton> _increaseButton;
    Ptr<BaseButton> _decreaseButton;
    Ptr<BaseText> _itemNumber;
    // Seconds between the steps of a long press: the shortest, the first, and what each step takes off.
    float _minInterval = 0.02f;
    float _maxInterval = 0.2f;
    float _decreaseInterval = 0.02f;

    int _minNumber = 0;
    int _maxNumber = 0;
    Observed<int> _currentNumber;
    bool _isEnable = true;
    double _lastUpdateTime = 0;
    float _currentInterval = 0;
    LongTapType _longTapType = LongTapType::NONE;
    std::function<void()> _clickAtDisableAction;
};

/*
 * Keeps a number that taps or a held button step up and down. The steps run through
 * SetCurrentNumber, which sounds during a long press, sets the buttons by the bounds, writes the
 * text and calls back. OnLongTap only arms the timer; Update then repeats OnClick until release,
 * disabling or a bound ends it.
 */
#include "controls/input/SelectionInputNumberUnit.h"

#include "controls/button/BaseButton.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"

COMPONENT(SelectionInputNumberUnit, OnClick, OnClickMinMax, OnClickAtDisabled, OnLongTap, OnLongTapRelease)

void SelectionInputNumberUnit::SetNumber(int minNumber, int maxNumber)
{
    _minNumber = minNumber;
    // A maximum below the minimum is raised to it: 5 and 3 give 5 and 5, with every button off.
    _maxNumber = std::max(minNumber, maxNumber);
    SetCurrentNumber(minNumber);
}

void SelectionInputNumberUnit::SetCurrentNumber(int number)
{
    // Comes before _longTapType is cleared below, so the step onto a bound still sounds.
    if (number != GetNumber() && _longTapType != LongTapType::NONE)
        YarboSoundManager::Instance().PlaySe(_longTapType == LongTapType::INCREASE ? "se_countup" : "se_countdown");
    _currentNumber.Set(number);

    EnableButtons(number != _minNumber, number != _maxNumber);
    if (number == _minNumber || number == _maxNumber)
        _longTapType = LongTapType::NONE;
    _itemNumber->SetText(number);
    if (callBack)
        callBack(number);
}

void SelectionInputNumberUnit::SetEnable(bool b)
{
    _isEnable = b;
    EnableButtons(b, b);
}

void SelectionInputNumberUnit::EnableButtons(bool down, bool up)
{
    _decreaseButton->SetEnable(down);
    _increaseButton->SetEnable(up);
    if (_resetButton)
        _resetButton->SetEnable(down);
    if (_maxButton)
        _maxButton->SetEnable(up);
}

void SelectionInputNumberUnit::OnClick(bool increase)
{
    const int number = GetNumber();
    // The comparison counts as 0 or 1: at a bound the number stays, yet the callback is still
    // told.
    SetCurrentNumber(increase ? number + (number < _maxNumber) : number - (number > _minNumber));
}

void SelectionInputNumberUnit::OnClickMinMax(bool max)
{
    SetCurrentNumber(max ? _maxNumber : _minNumber);
}

void SelectionInputNumberUnit::OnClickAtDisabled()
{
    if (!_isEnable && _clickAtDisableAction)
        _clickAtDisableAction();
}

void SelectionInputNumberUnit::OnLongTap(bool increment)
{
    _lastUpdateTime = Clock::Now(TimeKind::Real);
    _currentInterval = _maxInterval;
    _longTapType = increment ? LongTapType::INCREASE : LongTapType::DECREASE;
}

void SelectionInputNumberUnit::Update()
{
    const double now = Clock::Now(TimeKind::Real);
    if (_longTapType == LongTapType::NONE || now - _lastUpdateTime < _currentInterval)
        return;
    // With the defaults the waits run 0.2, 0.18, 0.16 seconds and so on down to 0.02, with at most
    // one step in a frame.
    _currentInterval = std::max(_minInterval, _currentInterval - _decreaseInterval);
    _lastUpdateTime = now;
    OnClick(_longTapType == LongTapType::INCREASE);
}

/*
 * Two buttons step a bounded whole number by one, and a held button starts a loop that repeats the
 * step with shrinking pauses. Both buttons share one CancelSource, so a new count ends the one
 * before it, and a release, a pointer that leaves or Disabled stops it. The buttons' enabled state
 * follows the value through Show.
 */
#include "controls/gauge/CommonIntPlusMinusUnit.h"

#include "controls/button/BaseButton.h"

COMPONENT(CommonIntPlusMinusUnit, OnClickMinusButtonAtDisable, OnClickPlusButtonAtDisable, Max, Reset)

namespace
{

// Seconds from step to step while a button is held: at first, and from one second on.
constexpr double FIRST_INTERVAL = 0.2;
constexpr double LAST_INTERVAL = 0.01;

int StepOf(CommonIntPlusMinusUnit::CountUpType type)
{
    return type == CommonIntPlusMinusUnit::CountUpType::Plus ? 1 : -1;
}

} // namespace

void CommonIntPlusMinusUnit::Created()
{
    IntControl::Created();
    Listen(*_minusButton, CountUpType::Minus);
    Listen(*_plusButton, CountUpType::Plus);
}

void CommonIntPlusMinusUnit::Listen(BaseButton& button, CountUpType type)
{
    // A click sets the value without clamping it and relies on Show, which disables a button at
    // its bound.
    Keep(button.onClick.Subscribe([this, type] { _reactiveValue.Set(GetValue() + StepOf(type)); }));
    Keep(button.onLongTap.Subscribe([this, type] { CountUpAsync(type).Forget(); }));
    Keep(button.onLongTapRelease.Subscribe([this] { _counting.Cancel(); }));
    Keep(button.onPointerExit.Subscribe([this] { _counting.Cancel(); }));
}

void CommonIntPlusMinusUnit::Show()
{
    _minusButton->SetEnable(IsEnable() && GetMinValue() < GetValue());
    _plusButton->SetEnable(IsEnable() && GetValue() < GetMaxValue());
}

void CommonIntPlusMinusUnit::SetValue(int value)
{
    // Unlike std::clamp, this stays defined when the bounds are crossed: with a minimum of 5 and a
    // maximum of 3, 4 becomes 5 and 7 becomes 3.
    _reactiveValue.Set(value < GetMinValue() ? GetMinValue() : std::min(value, GetMaxValue()));
}

Task<> CommonIntPlusMinusUnit::CountUpAsync(CountUpType type)
{
    _counting.Cancel();
    _counting = CancelSource();
    const CancelToken token = _counting.Token();
    const double start = Clock::Now(TimeKind::Game);
    // The bounds are included so that a count can start from one of them; the test after the step
    // ends the loop on arrival.
    while (IsEnable() && GetMinValue() <= GetValue() && GetValue() <= GetMaxValue())
    {
        SetValue(GetValue() + StepOf(type));
        if (GetValue() <= GetMinValue() || GetValue() >= GetMaxValue())
            break;
        // After half a second of holding, the pause is halfway between the two intervals, 0.105
        // seconds; from one second on it stays at 0.01.
        const double held = std::min(Clock::Now(TimeKind::Game) - start, 1.0);
        co_await Delay(std::lerp(FIRST_INTERVAL, LAST_INTERVAL, held), token);
    }
}

void CommonIntPlusMinusUnit::OnClickMinusButtonAtDisable()
{
    if (OnClickMinusAtDisable)
        OnClickMinusAtDisable();
}

void CommonIntPlusMinusUnit::OnClickPlusButtonAtDisable()
{
    if (OnClickPlusAtDisable)
        OnClickPlusAtDisable();
}

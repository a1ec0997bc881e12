#pragma once

#include "controls/gauge/IntControl.h"

class BaseButton;

/// A minus and a plus button; one that is held counts on, faster and faster. The template is ui/counter, whose label
/// Count is for the page to write.
class CommonIntPlusMinusUnit final : public IntControl
{
public:
    enum class CountUpType
    {
        Plus = 0,
        Minus = 1,
    };

    // A tap on a button that can go no further.
    std::function<void()> OnClickPlusAtDisable;
    std::function<void()> OnClickMinusAtDisable;

    /// Within the bounds.
    void SetValue(int value);
    void Max() { SetValue(GetMaxValue()); }
    void Reset() { SetValue(GetMinValue()); }

    void OnClickMinusButtonAtDisable();
    void OnClickPlusButtonAtDisable();

    FIELDS(Component, _minusButton, _plusButton)

protected:
    void Created() override;
    void Disabled() override { _counting.Cancel(); }
    void Show() override;

private:
    void Listen(BaseButton& button, CountUpType type);
    Task<> CountUpAsync(CountUpType type);

    Ptr<BaseButton> _minusButton;
    Ptr<BaseButton> _plusButton;
    CancelSource _counting;
};

#pragma once

#include "engine/base/Node.h"

class BaseButton;
class BaseText;
class CommonIntPlusMinusUnit;
namespace engine
{
class Image;
}

/// The choice of a number of skips, with the tickets before and after: ui/skip_count. Its page says what a ticket is
/// and how many may be used.
class QuestDetailSkipCell : public Component
{
public:
    struct Data
    {
        std::function<int()> Max;
        int EventId = 0; // whose item the ticket is; 0: an ordinary item
        int TicketId = 0;
        std::function<void(int)> OnValueChanged;
        // Taps on what can go no further.
        std::function<void()> OnDisablePlus;
        std::function<void()> OnDisableMinus;
        std::function<void()> OnDisableMax;
        std::function<void()> OnDisableReset;
    };

    Ptr<CommonIntPlusMinusUnit> _plusMinusUnit;
    Ptr<Image> _image;
    Ptr<BaseText> _beforeSkip;
    Ptr<BaseText> _afterSkip;
    Ptr<BaseText> _countText;
    Ptr<BaseButton> _maxButton;
    Ptr<BaseButton> _resetButton;
    FIELDS(Component, _plusMinusUnit, _image, _beforeSkip, _afterSkip, _countText, _maxButton, _resetButton)

    /// Begins at 0, and ends when the ticket's picture is there.
    Task<> Initialize(Data data);
    /// Of tickets that the player holds.
    int Number() const;
    int Value() const;
    bool IsMax() const;
    /// Within the bounds.
    void SetValue(int count);
    void MaxValue() { SetValue(std::numeric_limits<int>::max()); }
    void ResetValue() { SetValue(0); }
    /// Asks for the maximum anew, and keeps the count within it.
    void UpdateMaxValue();

    void OnDisableMax();
    void OnDisableReset();

private:
    void OnChangeCount();

    Data _data;
};

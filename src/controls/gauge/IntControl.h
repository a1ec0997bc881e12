#pragma once

#include "engine/base/Node.h"

/// What controls for a whole number between two bounds have in common. New bounds do not move the value.
class IntControl : public Component
{
public:
    // To listen to: Keep(counter->ReactiveValue().Subscribe(...)) hears the present value first.
    Observed<int>& ReactiveValue() { return _reactiveValue; }
    Observed<bool>& ReactiveIsEnable() { return _reactiveIsEnable; }

    int GetValue() const { return _reactiveValue.Get(); }
    int GetMinValue() const { return _reactiveMinValue.Get(); }
    void SetMinValue(int value) { _reactiveMinValue.Set(value); }
    int GetMaxValue() const { return _reactiveMaxValue.Get(); }
    void SetMaxValue(int value) { _reactiveMaxValue.Set(value); }
    bool IsEnable() const { return _reactiveIsEnable.Get(); }
    void SetEnable(bool enable) { _reactiveIsEnable.Set(enable); }

protected:
    void Created() override;
    /// At first, and after each change of the four.
    virtual void Show() = 0;

    Observed<int> _reactiveValue;

private:
    Observed<bool> _reactiveIsEnable{true};
    Observed<int> _reactiveMinValue;
    Observed<int> _reactiveMaxValue{10};
};

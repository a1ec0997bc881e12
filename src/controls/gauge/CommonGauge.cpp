/*
 * Keeps the values of two bars and mirrors them in the amounts of optional images. Tweens move the
 * bars through the same getters and setters that callers use, so value and image stay in step.
 * Only the delayed animation is kept in _delayTweener; ValueTo and InnerValueTo neither stop it
 * nor are stopped by it.
 */
#include "controls/gauge/CommonGauge.h"

#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Image.h"

COMPONENT(CommonGauge)

namespace
{

// Here cancelling means finishing early, not stopping halfway. A token that was cancelled
// beforehand completes the tween at once, and the wait then gets an empty token in its place.
Task<> EndOf(Tween tween, CancelToken token)
{
    if (token.IsCancelled())
        tween.Complete();
    co_await tween.Wait(token.IsCancelled() ? CancelToken() : token, OnCancel::Complete);
}

} // namespace

void CommonGauge::ShowValues()
{
    SetValue(_value);
    SetInnerValue(_innerValue);
}

float CommonGauge::GetValue() const
{
    // The image's amount comes first, so that a tween starts from what is on screen.
    return _maskImage ? _maskImage->GetAmount() : _value;
}

void CommonGauge::SetValue(float value)
{
    _value = value;
    if (_maskImage)
        _maskImage->SetAmount(value);
}

float CommonGauge::GetInnerValue() const
{
    return _innerMaskImage ? _innerMaskImage->GetAmount() : _innerValue;
}

void CommonGauge::SetInnerValue(float value)
{
    _innerValue = value;
    if (_innerMaskImage)
        _innerMaskImage->SetAmount(value);
}

Color CommonGauge::GetGaugeColor() const
{
    return _gaugeImage ? _gaugeImage->GetColor() : Color{};
}

void CommonGauge::SetGaugeColor(const Color& color)
{
    if (_gaugeImage)
        _gaugeImage->SetColor(color);
}

Color CommonGauge::GetInnerGaugeColor() const
{
    return _innerGaugeImage ? _innerGaugeImage->GetColor() : Color{};
}

void CommonGauge::SetInnerGaugeColor(const Color& color)
{
    if (_innerGaugeImage)
        _innerGaugeImage->SetColor(color);
}

void CommonGauge::SetValueAtOnce(float value)
{
    // A running animation would otherwise overwrite both values at its next step.
    _delayTweener.Kill();
    SetValue(value);
    SetInnerValue(value);
}

void CommonGauge::SetValueAndPlayDelayAnimation(float setValue)
{
    _delayTweener.Kill();

    const auto to = [&](auto get, auto set)
    { return Tween::To(*this, get, set, setValue, _delayDuration).SetEase(Ease::OutCubic); };
    Sequence sequence;
    // With the default of 0.5 seconds the front bar moves for 0.5, then comes a pause of 0.25, and
    // the inner bar takes another 0.5: 1.25 in all.
    sequence.Then(to(&CommonGauge::GetValue, &CommonGauge::SetValue))
        .Pause(_delayDuration / 2)
        .Then(to(&CommonGauge::GetInnerValue, &CommonGauge::SetInnerValue))
        .SetOwner(*this)
        .OnEnd(
            [self = Ptr(this), setValue]
            {
                // The gauge may be gone by the end of the sequence; if not, both bars are put on
                // exactly the target.
                if (!self)
                    return;
                self->SetValue(setValue);
                self->SetInnerValue(setValue);
            });
    _delayTweener = sequence;
}

Task<> CommonGauge::ValueTo(float to, float duration, CancelToken token, std::function<void(float)> onUpdate)
{
    Tween tween = Tween::To(*this, &CommonGauge::GetValue, &CommonGauge::SetValue, to, duration);
    if (onUpdate)
        tween.OnUpdate([this, onUpdate] { onUpdate(GetValue()); });
    co_await EndOf(tween, token);
}

Task<> CommonGauge::InnerValueTo(float to, float duration, CancelToken token)
{
    co_await EndOf(Tween::To(*this, &CommonGauge::GetInnerValue, &CommonGauge::SetInnerValue, to, duration), token);
}

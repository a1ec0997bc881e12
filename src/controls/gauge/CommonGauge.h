#pragma once

#include "engine/base/ComponentHooks.h"
#include "engine/base/Node.h"
#include "engine/base/Tween.h"

namespace engine
{
class Image;
}

/// A bar from 0 to 1, with a second one behind it that may follow later.
class CommonGauge : public Component, public Animated
{
public:
    float GetValue() const;
    void SetValue(float value);
    float GetInnerValue() const;
    void SetInnerValue(float value);

    Color GetGaugeColor() const;
    void SetGaugeColor(const Color& color);
    Color GetInnerGaugeColor() const;
    void SetInnerGaugeColor(const Color& color);

    /// Of both bars; they stop moving.
    void SetValueAtOnce(float value);
    /// The bar moves there, and then the one behind it follows.
    void SetValueAndPlayDelayAnimation(float setValue);
    bool IsAnimating() const { return _delayTweener.IsPlaying(); }

    /// Ends when the value is there; a cancelled token puts it there at once.
    Task<> ValueTo(float to, float duration, CancelToken token = {}, std::function<void(float)> onUpdate = {});
    Task<> InnerValueTo(float to, float duration, CancelToken token = {});

    FIELDS(Component, _innerMaskImage, _innerValue, _maskImage, _value, _innerGaugeImage, _gaugeImage, _delayDuration)

protected:
    void Created() override { ShowValues(); }
    void FieldAnimated(const void*) override { ShowValues(); }

private:
    void ShowValues();

    OptionalPtr<Image> _innerMaskImage; // shows as much as the inner value; there may be none
    float _innerValue = 0;
    OptionalPtr<Image> _maskImage;
    float _value = 0;
    OptionalPtr<Image> _innerGaugeImage;
    OptionalPtr<Image> _gaugeImage;
    float _delayDuration = 0.5f; // seconds that each of the two takes
    Tween _delayTweener;
};

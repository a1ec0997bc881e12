#pragma once

#include "engine/view/ui/Image.h"

/// Turns the colours of its node's image round the colour wheel.
class UIHue final : public Component
{
public:
    float shiftSpeed = 1; // degrees a frame
    FIELDS(Component, shiftSpeed)

protected:
    void Update() override;

private:
    float _hue = 0;
};

/// While it is enabled, its node's image is mixed with what lies behind it in another way.
class UICustomBlend final : public Component
{
public:
    MEMBER_ENUM(MyCustomBlendMode, int, Normal = 0, LinearDodge = 1, Darken = 2, Multiply = 3, Subtract = 4,
                Lighten = 5)

    FIELDS(Component, _blendMode)

protected:
    void Enabled() override { Use(_blendMode); }
    void Disabled() override { Use(MyCustomBlendMode::Normal); }

private:
    void Use(MyCustomBlendMode mode);

    MyCustomBlendMode _blendMode = MyCustomBlendMode::Normal;
};

/// An image multiplied by two gradients, one above a step and one below it. They are stretched with the picture, so
/// take one without insets.
class StepGradient final : public Image
{
public:
    /// 0 at the top, 1 at the bottom.
    float GetCenterPos() const { return _centerPos; }
    void SetCenterPos(float centerPos) { Change(_centerPos, centerPos); }
    void SetStartColor1(const Color& color) { Change(_startColor1, color); }
    void SetEndColor1(const Color& color) { Change(_endColor1, color); }
    void SetStartColor2(const Color& color) { Change(_startColor2, color); }
    void SetEndColor2(const Color& color) { Change(_endColor2, color); }

    FIELDS(Image, _centerPos, _startColor1, _endColor1, _startColor2, _endColor2)

protected:
    std::optional<Effect> GetEffect() const override;

private:
    float _centerPos = 0;
    Color _startColor1;
    Color _endColor1;
    Color _startColor2;
    Color _endColor2;
};

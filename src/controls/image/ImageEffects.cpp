/*
 * Feeds hue, blend mode and gradient settings to images; the first two do nothing on a node
 * without an Image.
 */
#include "controls/image/ImageEffects.h"

COMPONENT(UIHue)
COMPONENT(UICustomBlend)
COMPONENT(StepGradient)

void UIHue::Update()
{
    // Keeps the angle within one turn: 359.5 + 1 becomes 0.5.
    _hue = std::fmod(_hue + shiftSpeed, 360.f);
    if (Image* image = Get<Image>())
        image->SetHue(_hue);
}

void UICustomBlend::Use(MyCustomBlendMode mode)
{
    // Indexed by the value of the mode, so the order must follow MyCustomBlendMode: LinearDodge =
    // 1 takes Add.
    constexpr std::array blends{Blend::Normal,   Blend::Add,      Blend::Darken,
                                Blend::Multiply, Blend::Subtract, Blend::Lighten};
    if (Image* image = Get<Image>())
        image->SetBlend(blends.at(static_cast<std::size_t>(mode)));
}

std::optional<Effect> StepGradient::GetEffect() const
{
    // Starts from the base image's effect, so its other settings survive.
    Effect effect = Image::GetEffect().value_or(Effect());
    effect.gradient = true;
    effect.step = _centerPos;
    effect.colors = {_startColor1, _endColor1, _startColor2, _endColor2};
    return effect;
}

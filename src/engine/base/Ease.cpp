/*
 * Turns the elapsed part of a movement into the part of the way covered. Eased settles both ends
 * first, so the formulas only shape what lies between; the Out curves for powers, Expo and Back
 * are their In curves turned round, 1 - f(1 - time).
 */
#include "engine/base/Ease.h"

#include <numbers>

namespace engine
{

namespace
{

constexpr double Overshoot = 1.70158; // goes a tenth beyond

double Power(double time, int exponent)
{
    double result = time;
    // Multiplies exponent - 1 times, so the exponent must be at least 1.
    while (--exponent > 0)
        result *= time;
    return result;
}

double InPower(double time, int exponent)
{
    return Power(time, exponent);
}

double OutPower(double time, int exponent)
{
    return 1 - Power(1 - time, exponent);
}

double InBack(double time)
{
    // Negative at first: time 0.5 gives 0.25 * (1.35079 - 1.70158), about -0.088.
    return time * time * ((Overshoot + 1) * time - Overshoot);
}

double InExpo(double time)
{
    // At time 0 this is 2^-10, about 0.001, so an exact 0 has to come from Eased.
    return std::pow(2, 10 * (time - 1));
}

} // namespace

double Eased(Ease ease, double time)
{
    constexpr double HalfTurn = std::numbers::pi;
    if (time <= 0)
        return 0;
    if (time >= 1)
        return 1;
    switch (ease)
    {
    case Ease::Linear:
        return time;
    case Ease::Hold:
        return 0;
    case Ease::InSine:
        return 1 - std::cos(time * HalfTurn / 2);
    case Ease::OutSine:
        return std::sin(time * HalfTurn / 2);
    case Ease::InOutSine:
        return (1 - std::cos(time * HalfTurn)) / 2;
    case Ease::InQuad:
        return InPower(time, 2);
    case Ease::Default:
    case Ease::OutQuad:
        return OutPower(time, 2);
    case Ease::InCubic:
        return InPower(time, 3);
    case Ease::OutCubic:
        return OutPower(time, 3);
    case Ease::InOutCubic:
        // Two half-size cubics that meet at 0.5: time 0.25 gives 0.0625 and 0.75 gives 0.9375.
        return time < 0.5 ? InPower(time * 2, 3) / 2 : 1 - InPower(2 - time * 2, 3) / 2;
    case Ease::InQuint:
        return InPower(time, 5);
    case Ease::OutQuint:
        return OutPower(time, 5);
    case Ease::InExpo:
        return InExpo(time);
    case Ease::OutExpo:
        return 1 - InExpo(1 - time);
    case Ease::InBack:
        return InBack(time);
    case Ease::OutBack:
        return 1 - InBack(1 - time);
    }
    return time;
}

} // namespace engine

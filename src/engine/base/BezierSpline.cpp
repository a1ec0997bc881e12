#include "engine/base/BezierSpline.h"

#include "engine/base/ComponentClass.h"

namespace engine
{

COMPONENT(BezierSpline)

Vec2 BezierSpline::GetPoint(float normalizedTime) const
{
    const int last = Count() - 1;
    if (last < 0)
        return GetNode().WorldPosition();
    const auto at = [&](int index) { return Point(std::clamp(index, 0, last)).WorldPosition(); };
    const float way = std::clamp(normalizedTime, 0.f, 1.f) * static_cast<float>(last);
    const int from = static_cast<int>(way);
    const float t = way - static_cast<float>(from);
    const float u = 1 - t;

    // The curve passes each point in the direction from the one before it to the one after it.
    const Vec2 leaving = at(from) + (at(from + 1) - at(from - 1)) * (1.f / 6);
    const Vec2 arriving = at(from + 1) - (at(from + 2) - at(from)) * (1.f / 6);
    return at(from) * (u * u * u) + leaving * (3 * u * u * t) + arriving * (3 * u * t * t) + at(from + 1) * (t * t * t);
}

} // namespace engine

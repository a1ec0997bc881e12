/*
 * Compares the screen's ratio of width to height with the one a picture was made for, once at
 * creation, and scales the node when the screen differs in the direction each component cares
 * about.
 */
#include "controls/image/AspectScaler.h"

#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Stage.h"

COMPONENT(AspectScaler)
COMPONENT(AspectScaleFit)

namespace
{

float ScreenAspect()
{
    const Vec2 screen = Stage::Size();
    return screen.x / screen.y;
}

} // namespace

void AspectScaler::Created()
{
    const int width = originalSizeType == OriginalSizeType::CUSTOM ? _customSize : static_cast<int>(originalSizeType);
    const float design = static_cast<float>(width) / 720;
    const float screen = ScreenAspect();
    // 1560 gives 1560 / 720 = 2.17, so a 16 to 9 screen (1.78) changes nothing. A width of 0
    // leaves here, before the division.
    if (design <= 0 || design >= screen)
        return;
    const Vec3 scale = GetNode().Scale();
    const float factor = screen / design * scale.x;
    GetNode().SetScale({scale.x * factor, scale.y * factor, scale.z * factor});
}

void AspectScaleFit::Created()
{
    // A 4 to 3 screen gives 1.78 / 1.33 = 1.33. From 16 to 9 upwards the factor is at most 1 and
    // the scale stays.
    const float factor = 16.f / 9 / ScreenAspect();
    const Vec3 scale = GetNode().Scale();
    if (factor > 1)
        GetNode().SetScale({scale.x * factor, scale.y * factor, scale.z});
}

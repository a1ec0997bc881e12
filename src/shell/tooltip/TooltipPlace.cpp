#include "shell/tooltip/TooltipPlace.h"

namespace
{

// Shares of the screen; of an icon beyond them the tooltip stands to the left, and below.
constexpr float horizontalLeftSeparate = 0.5f;
constexpr float verticalBottomSeparate = 0.7f;

float Along(float icon, float iconSize, float size, float screen, float separate)
{
    float at = icon + (icon < separate * screen ? 1 : -1) * (size + iconSize) / 2;
    if (at + size / 2 >= screen)
        at = screen - size;
    if (at - size / 2 <= 0)
        at = size;
    return at;
}

} // namespace

Vec2 TooltipPlace(Vec2 iconCentre, Vec2 iconSize, Vec2 tooltipSize, Vec2 screenSize)
{
    return {Along(iconCentre.x, iconSize.x, tooltipSize.x, screenSize.x, horizontalLeftSeparate),
            Along(iconCentre.y, iconSize.y, tooltipSize.y, screenSize.y, verticalBottomSeparate)};
}

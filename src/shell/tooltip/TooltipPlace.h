#pragma once

#include "engine/base/Geometry.h"

/// The middle of a tooltip that speaks of an icon: diagonally beside it, towards the middle of the screen, and on the
/// screen. Both places count from the screen's lower left corner.
Vec2 TooltipPlace(Vec2 iconCentre, Vec2 iconSize, Vec2 tooltipSize, Vec2 screenSize);

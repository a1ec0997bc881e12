#pragma once

#include "engine/base/Geometry.h"

struct ColorUtil
{
    /// Up to 0xFFFFFF red, green and blue; a greater number also has the alpha, as its lowest byte.
    static Color GetColorRGBA(std::uint32_t color);

    /// "RRGGBB", "RRGGBBAA" and the like, without "#"; white when it is none.
    static Color StringToColor(std::string_view colorStr);

    static Color GetStageAttributeColor(int attributeId);
};

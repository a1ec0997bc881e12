/*
 * Builds colours from packed numbers, hex texts and attribute ids. The lookups do not fail: a text
 * that cannot be parsed or an id without a case still yields a colour.
 */
#include "core/util/ColorUtil.h"

#include "core/util/YarboEnum.h"
#include "engine/base/Log.h"

Color ColorUtil::GetColorRGBA(std::uint32_t color)
{
    // 0xFF000080 is above the limit, so the shift leaves 0xFF0000 and the low byte gives the alpha
    // 128 / 255, about 0.5.
    return color <= 0xFFFFFF ? Color::FromRgb(color) : Color::FromRgb(color >> 8, (color & 0xFF) / 255.f);
}

Color ColorUtil::StringToColor(std::string_view colorStr)
{
    const auto color = Color::Parse("#" + std::string(colorStr));
    if (!color)
        LogWarning("\"{}\" is no colour", colorStr);
    return color.value_or(Color());
}

Color ColorUtil::GetStageAttributeColor(int attributeId)
{
    switch (static_cast<AttributeType>(attributeId))
    {
    case AttributeType::Love:
        return Color::FromRgb(0xEE6067);
    case AttributeType::Intelligent:
        return Color::FromRgb(0x5BA8E9);
    case AttributeType::Casual:
        return Color::FromRgb(0xA9D54A);
    case AttributeType::Happy:
        return Color::FromRgb(0xED77AC);
    case AttributeType::Mysterious:
        return Color::FromRgb(0x9A5ACC);
    default:
        return Color::FromRgb(0xFFFFFF);
    }
}

/*
 * Reads colours and lists of numbers from text. Color::Parse splits off an opacity, then tries the
 * given names, the built-in names and the hexadecimal forms in that order; ParseNumbers serves the
 * opacity here and the vector fields. Bad text is reported through the result and never thrown.
 */
#include "engine/base/Geometry.h"

#include <charconv>

namespace engine
{

namespace
{
/// Named before main runs, so the first one makes the list.
std::map<std::string, Color, std::less<>>& GivenNames()
{
    static std::map<std::string, Color, std::less<>> names = {{"clear", {0, 0, 0, 0}}};
    return names;
}
} // namespace

void Color::Name(std::string name, Color color)
{
    // A name given twice keeps the later colour.
    GivenNames()[std::move(name)] = color;
}

std::optional<Color> Color::Parse(std::string_view text)
{
    if (const std::size_t slash = text.find('/'); slash != text.npos)
    {
        std::optional<Color> color = Parse(text.substr(0, slash));
        float percent = 0;
        // The percentage multiplies the alpha that the colour already has, so "#FF000080/50" ends
        // near 0.25. The comparison is written as a negation so that NaN is refused too.
        if (!color || !ParseNumbers(text.substr(slash + 1), {&percent, 1}) || !(percent >= 0 && percent <= 100))
            return std::nullopt;
        color->a *= percent / 100;
        return color;
    }
    // Looked up before the built-in names, so a given name can replace one of them.
    if (const auto given = GivenNames().find(text); given != GivenNames().end())
        return given->second;

    struct Named
    {
        std::string_view name;
        std::uint32_t rgb;
    };
    static constexpr Named names[] = {
        {"white", 0xFFFFFF},   {"black", 0x000000},     {"red", 0xFF0000},      {"green", 0x008000}, {"blue", 0x0000FF},
        {"yellow", 0xFFFF00},  {"cyan", 0x00FFFF},      {"magenta", 0xFF00FF},  {"grey", 0x808080},  {"gray", 0x808080},
        {"orange", 0xFFA500},  {"purple", 0x800080},    {"silver", 0xC0C0C0},   {"brown", 0xA52A2A}, {"lime", 0x00FF00},
        {"navy", 0x000080},    {"olive", 0x808000},     {"maroon", 0x800000},   {"teal", 0x008080},  {"aqua", 0x00FFFF},
        {"fuchsia", 0xFF00FF}, {"lightblue", 0xADD8E6}, {"darkblue", 0x0000A0},
    };
    for (const Named& named : names)
        if (text == named.name)
            return FromRgb(named.rgb);

    if (!text.starts_with('#'))
        return std::nullopt;
    text.remove_prefix(1);
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
    // The digits must reach the end of the text; their number then decides the form.
    if (error != std::errc() || end != text.data() + text.size())
        return std::nullopt;
    // Times 17 repeats a hexadecimal digit: 8 becomes 136, which is 0x88, so "#F80" equals
    // "#FF8800".
    const auto doubled = [](std::uint32_t nibble) { return nibble * 17; };
    switch (text.size())
    {
    case 3:
        return FromRgb(doubled(value >> 8) << 16 | doubled(value >> 4 & 15) << 8 | doubled(value & 15));
    case 4:
        return FromRgb(doubled(value >> 12) << 16 | doubled(value >> 8 & 15) << 8 | doubled(value >> 4 & 15),
                       static_cast<float>(value & 15) / 15);
    case 6:
        return FromRgb(value);
    case 8:
        return FromRgb(value >> 8, static_cast<float>(value & 255) / 255);
    default:
        return std::nullopt;
    }
}

// Numbers are written as they are read, so after a false result the first ones may already have
// changed.
bool ParseNumbers(std::string_view text, std::span<float> numbers)
{
    const char* at = text.data();
    const char* const end = at + text.size();
    const auto skipBlanks = [&]
    {
        while (at != end && (*at == ' ' || *at == ','))
            ++at;
    };
    for (float& number : numbers)
    {
        skipBlanks();
        const auto [next, error] = std::from_chars(at, end, number);
        if (error != std::errc())
            return false;
        at = next;
    }
    // Blanks and commas at the end are fine, but a number too many leaves text behind and fails.
    skipBlanks();
    return at == end;
}

FieldType FieldTraits<Color>::Make()
{
    return {.parse = [](void* at, std::string_view text)
            {
                const auto color = Color::Parse(text);
                // A text that does not parse leaves the old colour in place.
                if (color)
                    *static_cast<Color*>(at) = *color;
                return color.has_value();
            }};
}

} // namespace engine

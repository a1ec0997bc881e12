#pragma once

#include "engine/base/Record.h"

#include <cmath>

namespace engine
{

/// x to the right, y upwards.
struct Vec2
{
    float x = 0;
    float y = 0;

    friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
    friend Vec2 operator*(Vec2 a, float b) { return {a.x * b, a.y * b}; }
    friend bool operator==(Vec2, Vec2) = default;
    float Length() const { return std::hypot(x, y); }
};

struct Vec3
{
    float x = 0;
    float y = 0;
    float z = 0;

    friend bool operator==(Vec3, Vec3) = default;
};

struct Rect
{
    Vec2 min;
    Vec2 max;

    Vec2 Size() const { return max - min; }
    Vec2 Centre() const { return (min + max) * 0.5f; }
    bool Contains(Vec2 point) const
    {
        return point.x >= min.x && point.x < max.x && point.y >= min.y && point.y < max.y;
    }
    friend bool operator==(Rect, Rect) = default;
};

/// Each channel 0 to 1, not multiplied by alpha.
struct Color
{
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    friend bool operator==(Color, Color) = default;

    static constexpr Color FromRgb(std::uint32_t rgb, float alpha = 1)
    {
        return {((rgb >> 16) & 255) / 255.f, ((rgb >> 8) & 255) / 255.f, (rgb & 255) / 255.f, alpha};
    }
    /// "#RGB", "#RGBA", "#RRGGBB", "#RRGGBBAA" or a name; "white/60" is 60 percent opaque.
    static std::optional<Color> Parse(std::string_view text);
    /// Gives a colour a name for Parse, beside those of the plain colours.
    static void Name(std::string name, Color color);
};

/// A plane map: x' = a x + c y + tx, y' = b x + d y + ty.
struct Affine
{
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Vec2 Apply(Vec2 point) const { return {a * point.x + c * point.y + tx, b * point.x + d * point.y + ty}; }
    Affine Inverse() const
    {
        const float determinant = a * d - b * c;
        if (determinant == 0)
            return {0, 0, 0, 0, 0, 0};
        const float f = 1 / determinant;
        return {d * f, -b * f, -c * f, a * f, (c * ty - d * tx) * f, (b * tx - a * ty) * f};
    }
    /// First the right one, then the left one.
    friend Affine operator*(const Affine& l, const Affine& r)
    {
        return {l.a * r.a + l.c * r.b, l.b * r.a + l.d * r.b,          l.a * r.c + l.c * r.d,
                l.b * r.c + l.d * r.d, l.a * r.tx + l.c * r.ty + l.tx, l.b * r.tx + l.d * r.ty + l.ty};
    }
    friend bool operator==(const Affine&, const Affine&) = default;
};

/// Reads numbers separated by blanks or commas; false unless there are exactly so many.
bool ParseNumbers(std::string_view text, std::span<float> numbers);

template<>
struct FieldTraits<Vec2>
{
    static FieldType Make()
    {
        return {.parse = [](void* at, std::string_view text)
                { return ParseNumbers(text, {static_cast<float*>(at), 2}); }};
    }
};
template<>
struct FieldTraits<Vec3>
{
    static FieldType Make()
    {
        return {.parse = [](void* at, std::string_view text)
                { return ParseNumbers(text, {static_cast<float*>(at), 3}); }};
    }
};
template<>
struct FieldTraits<Color>
{
    static FieldType Make();
};

} // namespace engine

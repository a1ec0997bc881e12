/*
 * Draws a small picture with a filter onto a canvas, turned and mirrored in several ways, and
 * looks for a red and a blue pixel near its ends. The filter shifts nothing, so the colours must
 * lie where plain geometry puts them.
 */
#include "world/pack/Drawing.h"

#include <doctest/doctest.h>

TEST_CASE("a drawing with effects is whole in whatever way it is turned")
{
    const std::string svg = R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="40" height="80">
        <filter id="effect"><feOffset/></filter>
        <g filter="url(#effect)"><rect y="20" width="10" height="60" fill="#FF0000"/><rect width="40" height="10" fill="#0000FF"/></g>
        </svg>)svg";
    const struct
    {
        const char* what;
        float rotation;
        bool mirrored;
        // Points on the canvas. The picture covers 30 to 70 by 10 to 90 and turns around its
        // centre at 50, 50. A quarter clockwise takes red from 35, 85 to 15, 35, outside the
        // upright box, where a filter result cut to that box would be lost.
        Vec2 red, blue;
    } cases[] = {
        {"upright", 0, false, {35, 85}, {65, 15}},
        {"mirrored", 0, true, {65, 85}, {35, 15}},
        {"a quarter clockwise", 90, false, {15, 35}, {85, 65}},
        {"upside down", 180, false, {65, 15}, {35, 85}},
        {"leaning to the left", -20, false, {48, 88}, {52, 12}},
    };
    for (const auto& one : cases)
    {
        CAPTURE(one.what);
        pack::Canvas canvas(100, 100);
        canvas.Draw(svg, {}, {.at = {30, 10}, .size = {40, 80}, .rotation = one.rotation, .mirrored = one.mirrored});
        // Cairo wants a flush before its pixels are read directly.
        cairo_surface_flush(canvas.Surface());
        const auto colorAt = [&](Vec2 at)
        {
            // The stride counts bytes, so the row is found before the pointer is read as pixels.
            const unsigned char* row = cairo_image_surface_get_data(canvas.Surface()) +
                                       int(at.y) * cairo_image_surface_get_stride(canvas.Surface());
            return reinterpret_cast<const std::uint32_t*>(row)[int(at.x)];
        };
        CHECK(colorAt(one.red) == 0xFFFF0000);
        CHECK(colorAt(one.blue) == 0xFF0000FF);
    }
}

#pragma once

#include "engine/view/draw/Renderer.h"
#include "engine/view/draw/Window.h"

#include <doctest/doctest.h>

/// A small offscreen window that tests draw on and read pixels from. One design unit is one pixel; as everywhere, y
/// goes up, but pixels are asked for from the upper left corner.
class Stage
{
public:
    static Stage& Get()
    {
        static Stage stage;
        return stage;
    }

    static constexpr int Width = 100;
    static constexpr int Height = 80;

    /// A rectangle by its distance from the left and the top.
    static Rect Box(float left, float top, float width, float height)
    {
        return {{left, Height - top - height}, {left + width, Height - top}};
    }

    Picture Show(const DrawList& list, Color background = {1, 1, 1, 1}, Rect view = {{0, 0}, {Width, Height}})
    {
        renderer.Begin(window->PixelSize(), view, background);
        renderer.Draw(list);
        renderer.End();
        return renderer.Read();
    }

    std::unique_ptr<Window> window;
    Renderer renderer;

private:
    Stage() : window(Open()) {}

    static std::unique_ptr<Window> Open()
    {
        auto opened = Window::Open({.title = "tests", .width = Width, .height = Height, .offscreen = true});
        if (!opened)
            FAIL(opened.error());
        return std::move(*opened);
    }
};

/// 0xRRGGBB of a pixel.
inline std::uint32_t At(const Picture& picture, int x, int y)
{
    const std::uint8_t* pixel = picture.At(x, y);
    return std::uint32_t(pixel[0]) << 16 | std::uint32_t(pixel[1]) << 8 | pixel[2];
}

/// Allows for rounding on the graphics card.
inline bool IsNear(std::uint32_t a, std::uint32_t b, int tolerance = 2)
{
    for (const int shift : {0, 8, 16})
        if (std::abs(int(a >> shift & 255) - int(b >> shift & 255)) > tolerance)
            return false;
    return true;
}

/// A picture whose pixels are given by a function: 0xAARRGGBB, not multiplied by alpha.
template<class Color>
Picture MakePicture(int width, int height, const Color& color)
{
    Picture picture(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
        {
            const std::uint32_t value = color(x, y);
            const std::uint32_t alpha = value >> 24;
            std::uint8_t* pixel = picture.At(x, y);
            for (int i = 0; i < 3; ++i)
                pixel[i] = std::uint8_t((value >> (16 - 8 * i) & 255) * alpha / 255);
            pixel[3] = std::uint8_t(alpha);
        }
    return picture;
}

inline Sprite OneColor(std::uint32_t color, int width = 16, int height = 16)
{
    return Sprite(Texture::Make(MakePicture(width, height, [=](int, int) { return color; })));
}

#pragma once

#include "engine/view/draw/Sprite.h"

#include <cairo.h>
#include <optional>
#include <string>
#include <string_view>

namespace pack
{

/// What an SVG's root element says of the picture: its size, and as data-insets, data-margin and data-repeat how it is
/// stretched.
struct DrawingFacts
{
    Vec2 size;
    Insets insets;
    Insets margin;
    bool repeats = false;
};

DrawingFacts ReadDrawingFacts(const std::string& svg);

/// "4" for all sides, or left, top, right and bottom.
std::optional<Insets> ParseInsets(std::string_view text);

/// Pixels to draw on. Functions throw std::runtime_error when a drawing cannot be drawn.
class Canvas
{
public:
    Canvas(int width, int height);
    ~Canvas();
    Canvas(const Canvas&) = delete;
    Canvas& operator=(const Canvas&) = delete;

    struct Place
    {
        Vec2 at; // of the upper left corner, y downwards
        Vec2 size;
        std::optional<Rect> window; // shows only what lies in it
        float corner = 0;           // radius of the window's corners
        float alpha = 1;
        float rotation = 0; // degrees, clockwise around the middle
        bool mirrored = false;
    };
    /// With more styles, which override those of the drawing.
    void Draw(const std::string& svg, const std::string& styles, const Place& place);

    std::string Png() const;

    cairo_t* Cairo() const { return _cairo; }
    cairo_surface_t* Surface() const { return _surface; }

private:
    cairo_surface_t* _surface;
    cairo_t* _cairo;
};

/// The drawing that stands in for a missing one: a sheet with the name on it.
std::string LabelledSheet(const std::string& name, Vec2 size);

} // namespace pack

#pragma once

#include "engine/base/Geometry.h"
#include "engine/view/draw/Texture.h"

namespace engine
{

struct Insets
{
    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;

    float Across() const { return left + right; }
    float Down() const { return top + bottom; }

    friend bool operator==(const Insets&, const Insets&) = default;
};

/// In a layout: "8" for all sides or "left top right bottom".
template<>
struct FieldTraits<Insets>
{
    static FieldType Make();
};

/// A picture as the screen uses it. Sizes are design units, whatever the number of pixels behind them.
struct Sprite
{
    TexturePtr texture;
    /// The part of the texture, in pixels from its upper left corner.
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    Vec2 size;            // of the whole picture, margin included
    Insets border;        // corners and edges that keep their size; all zero: the picture is stretched as a whole
    Insets margin;        // room for a shadow: drawn outside the rectangle that the picture is fitted to
    bool repeats = false; // the middle column is repeated a whole number of times instead of being stretched

    Sprite() = default;
    explicit Sprite(TexturePtr whole, float pixelsPerUnit = 1);

    /// The size at which the picture is neither stretched nor shrunk.
    Vec2 NativeSize() const { return {size.x - margin.Across(), size.y - margin.Down()}; }

    explicit operator bool() const { return texture != nullptr; }
};

/// In a layout: "common/textures/02_icon:common_icon_57", or "misc/textures/x_png" for the one picture of a bundle.
template<>
struct FieldTraits<Sprite>
{
    static FieldType Make();
};

} // namespace engine

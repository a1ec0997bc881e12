#pragma once

#include "engine/view/draw/Sprite.h"

#include <span>

namespace engine
{

class Surface;
struct TextPicture;

NAMED_ENUM(Blend, int, Normal, Add, Multiply, Screen, Darken, Lighten, Subtract)

/// Which part of a picture is shown when its amount is below 1; clockwise starts at 12 o'clock.
NAMED_ENUM(Fill, int, FromLeft, FromRight, FromBottom, FromTop, Clockwise)

/// Changes to a picture's colours. Each picture drawn with one takes a call of its own.
struct Effect
{
    float hue = 0;                 // degrees
    float saturation = 1;          // 0 is grey
    float blur = 0;                // radius in pixels of the picture
    bool gradient = false;         // multiplies by two gradients, one above and one below the step
    float step = 0;                // 0 at the top, 1 at the bottom
    std::array<Color, 4> colors{}; // start and end of the upper gradient, then of the lower one
};

/// How a picture is put on the screen.
struct Paint
{
    Color tint;
    Blend blend = Blend::Normal;
    Fill fill = Fill::FromLeft;
    float amount = 1;
    const Effect* effect = nullptr; // copied
};

/// What is to be drawn, from back to front. Recorded once, it can be drawn again and again until something changes; it
/// keeps the pictures it needs. Recording needs no graphics card.
///
/// Rectangles are in the space that `transform` maps to the screen's design units, x to the right and y upwards.
class DrawList
{
public:
    DrawList() = default;
    ~DrawList();
    DrawList(const DrawList&) = delete;
    DrawList& operator=(const DrawList&) = delete;

    /// Forgets everything but its memory.
    void Clear();

    Affine transform;
    float alpha = 1;

    /// Fits the picture to the rectangle, by its border if it has one; the margin lies outside.
    void Image(const Rect& rect, const Sprite& sprite, const Paint& paint = {});
    void Solid(const Rect& rect, Color color, Blend blend = Blend::Normal);
    /// Text whose upper left corner is at `corner`; with `parts`, only what lies in those (TextLayout::Parts).
    void Text(Vec2 corner, const TextPicture& text, const Paint& paint = {});
    void Text(Vec2 corner, const TextPicture& text, std::span<const Rect> parts, const Paint& paint = {});

    /// Until the matching Pop, only what lies inside shows. Clips and masks nest.
    void PushClip(const Rect& rect);
    /// The same by a picture's alpha.
    void PushMask(const Rect& rect, const Sprite& sprite);
    void Pop();
    /// True when the clips leave nothing of the rectangle.
    bool IsClippedAway(const Rect& rect) const;

    /// Blurs all that has been drawn on the screen so far, in this list and before it. 0 leaves it sharp.
    void BlurBehind(float amount);

private:
    friend class Damage;
    friend class Renderer;

    struct Vertex
    {
        Vec2 at;
        Vec2 uv;
        std::uint32_t color; // multiplied by alpha
        float snaps;         // 1: to the nearest whole pixel
    };

    /// What a quad shows.
    struct Source
    {
        std::uint64_t stamp = 0; // of its texture; 0 for a plain colour
        bool isOpaque = true;
    };

    struct Batch
    {
        enum class Kind : std::uint8_t
        {
            Quads,
            BeginMask, // what follows is drawn into a new mask
            EndMask,   // and from here on is used
            PopMask,
            Blur,
        };
        Kind kind = Kind::Quads;
        Blend blend = Blend::Normal;
        int clip = -1;   // index, or none
        int effect = -1; // index, or none
        Surface* surface = nullptr;
        int first = 0; // quads
        int count = 0;
        float amount = 0; // Blur
    };

    struct PlacedEffect : Effect
    {
        std::array<float, 4> area; // of the picture in its surface: left, top, right, bottom, 0 to 1
    };

    /// A stretch of a picture, across or down: where it is shown (from the left or top edge) and where it comes from.
    struct Stretch
    {
        float from;
        float to;
        float sourceFrom;
        float sourceTo;
    };

    struct Level
    {
        bool isMask;
        int clipBefore;
    };

    template<class Draw>
    void PushMask(const Draw& draw, const Rect& rect);
    void Grid(const Rect& rect, const Sprite& sprite, const Paint& paint, bool snaps = false);
    void Pie(const Rect& rect, const Sprite& sprite, const Paint& paint);
    void Begin(const Texture& texture, const Sprite& sprite, const Paint& paint);
    void Begin(Surface& surface, Blend blend, const PlacedEffect* effect);
    void Quad(const std::array<Vec2, 4>& corners, const std::array<Vec2, 4>& uv, std::uint32_t color, bool snaps);
    void Mark(Batch::Kind kind, float amount = 0);
    void Keep(const std::shared_ptr<const void>& what);
    int AddClip(const Rect& rect);
    /// On the screen, and within the present clip.
    Rect Clipped(const Rect& rect) const;
    std::uint32_t Pack(Color color) const;

    std::vector<Vertex> _vertices;
    std::vector<Source> _sources; // by quad
    Source _source;               // of those that follow
    std::vector<Batch> _batches;
    std::vector<Rect> _clips; // on the screen
    std::vector<PlacedEffect> _effects;
    std::vector<Level> _levels;
    std::vector<std::shared_ptr<const void>> _kept;
    std::vector<Stretch> _across;
    std::vector<Stretch> _down;
    int _clip = -1;

    // The graphics card's copy of the vertices, looked after by the Renderer.
    mutable unsigned _buffer = 0;
    mutable bool _isSent = false;
};

} // namespace engine

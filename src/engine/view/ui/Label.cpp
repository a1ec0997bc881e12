/*
 * Sets a text and draws it as pictures, in bands. The layout, the last preferred size and the
 * pictures of bands near the visible area are kept between frames. SetAnew drops the first two;
 * GetLayout makes a new layout when needed and marks the pictures as stale, and Draw then makes
 * those anew.
 */
#include "engine/view/ui/Label.h"

#include "engine/base/ComponentClass.h"
#include "engine/view/draw/DrawList.h"
#include "engine/view/ui/Stage.h"

namespace engine
{

COMPONENT(Label)

namespace
{

/// Pixels for a design unit, in steps: a popup that grows must not have its texts made anew in each frame.
float PictureScale(const Affine& world)
{
    constexpr float mayBeStretched = 1.15f;
    const float scale = std::hypot(world.a, world.b) / mayBeStretched;
    float step = 0.5f;
    // Steps run 0.5, 1, 1.5, 2.25 and on by half, until one reaches the scale or 8. A world scale
    // of 1.1 gives 0.96 and so step 1; 1.3 gives 1.13 and step 1.5.
    while (step < scale && step < 8)
        step *= step < 1 ? 2 : 1.5f;
    return step * Stage::PixelsPerUnit();
}

} // namespace

Label::Label()
{
    _color = TextStyle().color;
}

void Label::SetOutline(const Color& color, float width)
{
    ChangeText(_outline, color);
    ChangeText(_outlineWidth, width);
}

void Label::SetAnew()
{
    _layout.reset();
    _preferred.reset();
    AskForRoom(GetNode());
}

void Label::FieldAnimated(const void* field)
{
    // The colour is compared in GetLayout and the visible characters are counted in Draw, so
    // neither needs a new layout here.
    if (field != &_color && field != &_visibleCharacters)
        SetAnew();
}

TextStyle Label::Style() const
{
    TextStyle style{
        .size = _fontSize,
        .bold = _bold,
        .rich = _rich,
        .color = {_color.r, _color.g, _color.b, 1},
        .outline = _outline,
        .outlineWidth = _outlineWidth,
        .letterSpacing = _letterSpacing,
        .lineSpacing = _lineSpacing,
        .across = _align.across,
        .down = _align.down,
        .wraps = _wraps,
        .keepsPhrases = _keepsPhrases,
        .ellipsis = _ellipsis,
        .smallestSize = _minFontSize,
    };
    if (!_font.empty())
        style.family = _font;
    return style;
}

const TextLayout& Label::GetLayout() const
{
    // The alpha is no part of the text, so that it can fade.
    const Vec2 size = GetNode().Size();
    const Color opaque{_color.r, _color.g, _color.b, 1};
    if (!_layout || _layoutSize != size || _pictureColor != opaque)
    {
        TextStyle style = Style();
        style.width = std::max(0.0f, size.x);
        style.height = std::max(0.0f, size.y);
        _layout.emplace(_text, style);
        _layoutSize = size;
        _pictureColor = opaque;
        // No step gives 0, so Draw will replace the bands of the old layout.
        _pictureScale = 0;
    }
    return *_layout;
}

Vec2 Label::PreferredSize(float width) const
{
    if (!_preferred || _preferred->first != width)
    {
        TextStyle style = Style();
        style.width = width;
        // Measures the text in full, neither shortened nor shrunk.
        style.ellipsis = false;
        style.smallestSize = 0;
        const Vec2 size = TextLayout(_text, style).Size();
        _preferred = {width, {std::ceil(size.x), size.y}};
    }
    return _preferred->second;
}

/// A node without width or height is a point that the text stands around.
Vec2 Label::Corner() const
{
    const Rect area = GetNode().Area();
    const Vec2 size = area.Size();
    const Vec2 taken = GetLayout().Size();
    // A text 100 wide whose Left() is 0.5 starts 50 to the left of a node without width.
    return {area.min.x - (size.x > 0 ? 0 : taken.x * _align.Left()),
            area.max.y + (size.y > 0 ? 0 : taken.y * _align.Above())};
}

void Label::Draw(DrawList& list)
{
    if (_text.empty() || _color.a * list.alpha <= 0)
        return;
    // Must come before the scale is compared, as it may reset `_pictureScale`.
    const TextLayout& layout = GetLayout();
    const Affine& world = GetNode().World();
    if (const float scale = PictureScale(world); scale != _pictureScale)
    {
        _pieces.clear();
        for (const TextLayout::Band& band : layout.Bands(scale))
            _pieces.push_back({band});
        _pictureScale = scale;
    }
    const Paint paint{.tint = {1, 1, 1, _color.a}};
    list.transform = world;
    const Vec2 corner = Corner();
    const Vec2 near{0, _fontSize * 4}; // so that scrolling to and fro makes nothing anew
    for (auto& [band, picture] : _pieces)
    {
        // With several bands, one far out of view gives up its picture and gets a new one on its
        // return; a single band is kept.
        if (_pieces.size() > 1 && list.IsClippedAway({corner + band.area.min - near, corner + band.area.max + near}))
        {
            picture.reset();
            continue;
        }
        if (!picture)
            picture = layout.Draw(_pictureScale, band);
        if (_visibleCharacters >= layout.Length())
            list.Text(corner, *picture, paint);
        else
            list.Text(corner, *picture, layout.Parts(0, _visibleCharacters), paint);
    }
}

} // namespace engine

/*
 * Records what a frame draws as quads, gathered in batches that share surface, blend and clip,
 * with marks for masks and blurs between them. Image and Text lay out columns and rows in _across
 * and _down, which Grid turns into quads; these two are scratch space and must be filled just
 * before it. Solid and Pie make their quads directly. In all cases Begin opens or continues a
 * batch and Quad adds to the last one. Clips and masks nest through _levels, where each push needs
 * its Pop, and Clear starts over.
 */
#include "engine/view/draw/DrawList.h"

#include "engine/view/draw/Surface.h"
#include "engine/view/draw/TextLayout.h"

#include <numbers>

namespace engine
{
namespace
{

/// Rectangles stay upright.
bool IsUpright(const Affine& transform)
{
    return transform.b == 0 && transform.c == 0;
}

/// How much of a border or margin is shown, across and down, when the picture is fitted to a size.
Vec2 BorderScale(const Sprite& sprite, Vec2 size)
{
    const Vec2 native = sprite.NativeSize();
    const Vec2 whole(size.x / native.x, size.y / native.y);
    const bool across = sprite.border.Across() > 0 || sprite.repeats;
    const bool down = sprite.border.Down() > 0;
    // With nothing to protect, the margins stretch along with the picture.
    if (!across && !down)
        return whole;

    // The least size at which the corners fit. A smaller one shrinks them.
    const float leastWidth = sprite.border.Across() - sprite.margin.Across();
    // Margins lie outside the rectangle, so they take no room from the corners.
    const float leastHeight = sprite.border.Down() - sprite.margin.Down();
    const float fitsAcross = leastWidth > 0 ? size.x / leastWidth : 1;
    const float fitsDown = leastHeight > 0 ? size.y / leastHeight : 1;
    // With a native height of 50 drawn at 25, the side borders are halved as well, or shrunk
    // further if the width cannot hold them.
    if (!down) // as high as the rectangle, so that round ends stay round
        return {leastWidth > 0 ? std::min(whole.y, fitsAcross) : whole.y, whole.y};
    if (!across)
        return {whole.x, leastHeight > 0 ? std::min(whole.x, fitsDown) : whole.x};
    // Corners never grow beyond their native size. Borders of 40 and 40 in a width of 60 give 60 /
    // 80 = 0.75, used both ways to keep their shape.
    const float scale = std::min({1.0f, fitsAcross, fitsDown});
    return {scale, scale};
}

} // namespace

DrawList::~DrawList()
{
    // The buffer is handed over, not freed here.
    if (_buffer)
        Leftovers::All().buffers.push_back(_buffer);
}

void DrawList::Clear()
{
    _vertices.clear();
    _sources.clear();
    _batches.clear();
    _clips.clear();
    _effects.clear();
    _levels.clear();
    // Batches point to surfaces without owning them, so what is kept here may go only together
    // with the batches.
    _kept.clear();
    _clip = -1;
    _isSent = false;
    transform = {};
    alpha = 1;
}

void DrawList::Image(const Rect& rect, const Sprite& sprite, const Paint& paint)
{
    const Vec2 size = rect.Size();
    // The sizes are divided by later on, so empty ones have to leave here.
    if (!sprite || paint.amount <= 0 || size.x <= 0 || size.y <= 0 || sprite.size.x <= 0 || sprite.size.y <= 0)
        return;

    const Insets& margin = sprite.margin;
    const Insets& border = sprite.border;
    const Vec2 scale = BorderScale(sprite, size);
    // The picture reaches beyond the rectangle by its margins, which lets a shadow, say, fall
    // outside it.
    const Rect outer{{rect.min.x - margin.left * scale.x, rect.min.y - margin.bottom * scale.y},
                     {rect.max.x + margin.right * scale.x, rect.max.y + margin.top * scale.y}};
    const Vec2 full = outer.Size();

    _across.clear();
    _down.clear();
    const auto add = [](std::vector<Stretch>& stretches, float from, float to, float sourceFrom, float sourceTo)
    {
        // Empty stretches are left out, for example where there is no border; cut would divide by
        // their length.
        if (to > from)
            stretches.push_back({from, to, sourceFrom, sourceTo});
    };
    const float left = border.left * scale.x;
    const float right = full.x - border.right * scale.x;
    const float sourceRight = sprite.size.x - border.right;
    add(_across, 0, left, 0, border.left);
    const float column = (sourceRight - border.left) * scale.x;
    // The middle is repeated a whole number of times and stretched to fit: a gap of 100 with
    // columns of 30 gives 3 copies of 33.3 each, and never fewer than one.
    const int columns = sprite.repeats && column > 0 ? std::max(1, int(std::lround((right - left) / column))) : 1;
    for (int i = 0; i < columns; ++i)
        add(_across, left + (right - left) * i / columns, left + (right - left) * (i + 1) / columns, border.left,
            sourceRight);
    add(_across, right, full.x, sourceRight, sprite.size.x);

    // Rows are measured down from the top edge, as in the picture, although y points up in the
    // rectangle.
    const float top = border.top * scale.y;
    const float bottom = full.y - border.bottom * scale.y;
    const float sourceBottom = sprite.size.y - border.bottom;
    add(_down, 0, top, 0, border.top);
    add(_down, top, bottom, border.top, sourceBottom);
    add(_down, bottom, full.y, sourceBottom, sprite.size.y);

    // A full circle goes to Grid, which respects the borders; Pie stretches the picture as a
    // whole.
    if (paint.fill == Fill::Clockwise && paint.amount < 1)
        Pie(outer, sprite, paint);
    else
        Grid(outer, sprite, paint);
}

void DrawList::Solid(const Rect& rect, Color color, Blend blend)
{
    // Any atlas page has a white spot: the one in use saves a call.
    AtlasPage* page = nullptr;
    // Null as well when the batch's surface is not an atlas page. A page that is found here was
    // kept when its batch began.
    if (!_batches.empty() && _batches.back().kind == Batch::Kind::Quads)
        page = dynamic_cast<AtlasPage*>(_batches.back().surface);
    if (!page)
    {
        const auto any = AtlasPage::Any();
        Keep(any);
        page = any.get();
    }
    Begin(*page, blend, nullptr);
    // Otherwise the quad would carry the stamp of whatever picture was drawn before it.
    _source = {};
    const float white = float(AtlasPage::WhiteSpot) / AtlasPage::Side;
    const Vec2 spot(white, white);
    // All four corners sample the same white spot, so only the colour shows.
    Quad({Vec2{rect.min.x, rect.max.y}, rect.max, Vec2{rect.max.x, rect.min.y}, rect.min}, {spot, spot, spot, spot},
         Pack(color), false);
}

void DrawList::Text(Vec2 corner, const TextPicture& text, const Paint& paint)
{
    Text(corner, text, {&text.area, 1}, paint);
}

void DrawList::Text(Vec2 corner, const TextPicture& text, std::span<const Rect> parts, const Paint& paint)
{
    if (!text.sprite)
        return;
    // Snapping suits text that is merely moved, not scaled or turned.
    const bool snaps = IsUpright(transform) && transform.a == 1 && transform.d == 1;
    const Rect& area = text.area;
    const Vec2 size = area.Size();
    const float pixels = text.sprite.width / text.sprite.size.x;
    // Rounds to whole pixels of the text picture and keeps within it: at 2 pixels per unit, 3.3
    // becomes 7 / 2 = 3.5.
    const auto edge = [&](float at, float end) { return std::clamp(std::round(at * pixels) / pixels, 0.0f, end); };
    for (const Rect& part : parts)
    {
        const float left = edge(part.min.x - area.min.x, size.x);
        const float right = edge(part.max.x - area.min.x, size.x);
        const float top = edge(area.max.y - part.max.y, size.y);
        const float bottom = edge(area.max.y - part.min.y, size.y);
        if (right <= left || bottom <= top)
            continue;
        // Source and target are the same, so a part is cut out of the picture without being
        // stretched.
        _across.assign({{left, right, left, right}});
        _down.assign({{top, bottom, top, bottom}});
        Grid({corner + area.min, corner + area.max}, text.sprite, paint, snaps);
    }
}

void DrawList::PushClip(const Rect& rect)
{
    // A clip is an upright rectangle, so under a turned transform the shape has to be drawn as a
    // mask.
    if (!IsUpright(transform))
        return PushMask([&] { Solid(rect, {}); }, rect);
    _levels.push_back({false, _clip});
    _clip = AddClip(rect);
}

void DrawList::PushMask(const Rect& rect, const Sprite& sprite)
{
    PushMask([&] { Image(rect, sprite); }, rect);
}

template<class Draw>
void DrawList::PushMask(const Draw& draw, const Rect& rect)
{
    _levels.push_back({true, _clip});
    // AddClip still reads the old _clip to cut the new one, and the level above has saved it for
    // Pop.
    _clip = AddClip(rect);
    Mark(Batch::Kind::BeginMask);
    const float faded = std::exchange(alpha, 1.0f); // fading what is inside must not thin out its mask
    draw();
    alpha = faded;
    Mark(Batch::Kind::EndMask);
}

void DrawList::Pop()
{
    assert(!_levels.empty());
    // Marked before the clip is restored, so that the mark carries the same clip as the mask's
    // beginning.
    if (_levels.back().isMask)
        Mark(Batch::Kind::PopMask);
    _clip = _levels.back().clipBefore;
    _levels.pop_back();
}

void DrawList::BlurBehind(float amount)
{
    // Fading weakens the blur too, and one that has faded out entirely leaves no mark.
    if (amount * alpha > 0)
        Mark(Batch::Kind::Blur, std::min(1.0f, amount * alpha));
}

void DrawList::Grid(const Rect& rect, const Sprite& sprite, const Paint& paint, bool snaps)
{
    // What is shown of the whole, from the left and top edges.
    const Vec2 size = rect.Size();
    Vec2 from;
    Vec2 to = size;
    if (paint.amount < 1)
    {
        const float amount = std::max(0.0f, paint.amount);
        switch (paint.fill)
        {
        case Fill::FromLeft:
            to.x = size.x * amount;
            break;
        case Fill::FromRight:
            from.x = size.x * (1 - amount);
            break;
        case Fill::FromTop:
            to.y = size.y * amount;
            break;
        case Fill::FromBottom:
            from.y = size.y * (1 - amount);
            break;
        // Only text gets here, and is shown whole; Image sends such a fill to Pie.
        case Fill::Clockwise:
            break;
        }
    }
    const auto cut = [](Stretch& part, float from, float to)
    {
        // Source length per unit shown, taken before the ends move. If 0 to 100 shows 0 to 50 and
        // is cut at 40, the source end falls by 60 * 0.5 to 20.
        const float ratio = (part.sourceTo - part.sourceFrom) / (part.to - part.from);
        if (part.from < from)
        {
            part.sourceFrom += (from - part.from) * ratio;
            part.from = from;
        }
        if (part.to > to)
        {
            part.sourceTo -= (part.to - to) * ratio;
            part.to = to;
        }
        return part.to > part.from;
    };

    Begin(*sprite.texture, sprite, paint);
    const std::uint32_t color = Pack(paint.tint);
    const Texture& texture = *sprite.texture;
    const Vec2 texel(1.0f / float(texture._surface->width), 1.0f / float(texture._surface->height));
    const Vec2 origin(float(texture._x) + sprite.x, float(texture._y) + sprite.y);
    // Stretches are in the sprite's units, while the surface counts in pixels.
    const Vec2 pixels(sprite.width / sprite.size.x, sprite.height / sprite.size.y);
    const auto source = [&](float x, float y) { return (origin + Vec2{x, y} * pixels) * texel; };

    for (Stretch down : _down)
    {
        if (!cut(down, from.y, to.y))
            continue;
        // Taken by value, since cut changes the stretch and the next row needs it whole again.
        for (Stretch across : _across)
        {
            if (!cut(across, from.x, to.x))
                continue;
            const float left = rect.min.x + across.from;
            const float right = rect.min.x + across.to;
            const float top = rect.max.y - down.from;
            const float bottom = rect.max.y - down.to;
            Quad({Vec2{left, top}, {right, top}, {right, bottom}, {left, bottom}},
                 {source(across.sourceFrom, down.sourceFrom), source(across.sourceTo, down.sourceFrom),
                  source(across.sourceTo, down.sourceTo), source(across.sourceFrom, down.sourceTo)},
                 color, snaps);
        }
    }
}

/// The picture stretched as a whole, from 12 o'clock clockwise up to the amount.
void DrawList::Pie(const Rect& rect, const Sprite& sprite, const Paint& paint)
{
    constexpr float pi = std::numbers::pi_v<float>;
    const Vec2 half = rect.Size() * 0.5f;
    const Vec2 centre = rect.Centre();
    // The angle from 12 o'clock to the top right corner, 45 degrees for a square. The other
    // corners follow by symmetry.
    const float corner = std::atan2(half.x, half.y);
    const float end = 2 * pi * paint.amount;

    Begin(*sprite.texture, sprite, paint);
    const std::uint32_t color = Pack(paint.tint);
    const Texture& texture = *sprite.texture;
    const auto source = [&](Vec2 point)
    {
        const float x = float(texture._x) + sprite.x + (point.x - rect.min.x) / (2 * half.x) * sprite.width;
        const float y = float(texture._y) + sprite.y + (rect.max.y - point.y) / (2 * half.y) * sprite.height;
        return Vec2{x / float(texture._surface->width), y / float(texture._surface->height)};
    };
    const auto edge = [&](float angle)
    {
        const Vec2 direction(std::sin(angle), std::cos(angle));
        // How far the edge is in this direction: the nearer of the vertical and horizontal sides.
        // The tiny minimum avoids dividing by zero along an axis.
        const float reach =
            std::min(half.x / std::max(1e-6f, std::abs(direction.x)), half.y / std::max(1e-6f, std::abs(direction.y)));
        return centre + direction * reach;
    };

    Vec2 last = edge(0);
    // Stopping at the corners keeps the outer side of each triangle on a straight edge. In a
    // square, an amount of 0.5 takes three: to 45, 135 and 180 degrees.
    for (const float stop : {corner, pi - corner, pi + corner, 2 * pi - corner, 2 * pi})
    {
        const Vec2 next = edge(std::min(stop, end));
        // A triangle, given as a quad whose last corner appears twice.
        Quad({centre, last, next, next}, {source(centre), source(last), source(next), source(next)}, color, false);
        last = next;
        if (stop >= end)
            break;
    }
}

void DrawList::Begin(const Texture& texture, const Sprite& sprite, const Paint& paint)
{
    // The batch will hold only a plain pointer to the surface, so the list shares ownership of the
    // texture.
    Keep(sprite.texture);
    _source = {texture._stamp, texture._isOpaque};
    Surface& surface = *texture._surface;
    if (!paint.effect)
        return Begin(surface, paint.blend, nullptr);
    const float left = float(texture._x) + sprite.x;
    const float top = float(texture._y) + sprite.y;
    // Also tells the effect which part of the surface the sprite covers, as fractions of its width
    // and height.
    const PlacedEffect effect{*paint.effect,
                              {left / float(surface.width), top / float(surface.height),
                               (left + sprite.width) / float(surface.width),
                               (top + sprite.height) / float(surface.height)}};
    Begin(surface, paint.blend, &effect);
}

void DrawList::Begin(Surface& surface, Blend blend, const PlacedEffect* effect)
{
    // A batch with an effect is never continued, because the effect holds the place of one sprite.
    if (!effect && !_batches.empty())
    {
        const Batch& last = _batches.back();
        if (last.kind == Batch::Kind::Quads && last.surface == &surface && last.blend == blend && last.clip == _clip &&
            last.effect < 0)
            return;
    }
    if (effect)
        _effects.push_back(*effect);
    _batches.push_back({.blend = blend,
                        .clip = _clip,
                        .effect = effect ? int(_effects.size()) - 1 : -1,
                        .surface = &surface,
                        .first = int(_vertices.size() / 4)});
}

void DrawList::Quad(const std::array<Vec2, 4>& corners, const std::array<Vec2, 4>& uv, std::uint32_t color, bool snaps)
{
    const std::size_t first = _vertices.size();
    _vertices.resize(first + 4);
    // The transform is applied now, so changing it later does not move what is already recorded.
    for (int i = 0; i < 4; ++i)
        _vertices[first + i] = {transform.Apply(corners[i]), uv[i], color, snaps ? 1.0f : 0.0f};
    // One source for each quad: Damage looks them up by the number of the quad.
    _sources.push_back(_source);
    ++_batches.back().count;
}

void DrawList::Mark(Batch::Kind kind, float amount)
{
    // Besides its own meaning, a mark keeps later quads from joining the batch before it, which
    // preserves the order.
    _batches.push_back({.kind = kind, .clip = _clip, .amount = amount});
}

void DrawList::Keep(const std::shared_ptr<const void>& what)
{
    // Catches only repeats in a row. Keeping something twice does no harm.
    if (_kept.empty() || _kept.back() != what)
        _kept.push_back(what);
}

/// What the rectangle covers on the screen, within the present clip.
bool DrawList::IsClippedAway(const Rect& rect) const
{
    // Without a clip nothing counts as clipped away, not even what lies off the screen.
    if (_clip < 0)
        return false;
    const Vec2 left = Clipped(rect).Size();
    return left.x <= 0 || left.y <= 0;
}

int DrawList::AddClip(const Rect& rect)
{
    _clips.push_back(Clipped(rect));
    return int(_clips.size()) - 1;
}

Rect DrawList::Clipped(const Rect& rect) const
{
    // All four corners are needed, since a turned rectangle's extremes can lie at any of them.
    const std::array corners{transform.Apply(rect.min), transform.Apply(rect.max),
                             transform.Apply({rect.min.x, rect.max.y}), transform.Apply({rect.max.x, rect.min.y})};
    const auto [left, right] = std::ranges::minmax(corners, {}, &Vec2::x);
    const auto [bottom, top] = std::ranges::minmax(corners, {}, &Vec2::y);
    Rect clip{{left.x, bottom.y}, {right.x, top.y}};
    if (_clip >= 0)
    {
        const Rect& outer = _clips[_clip];
        clip.min = {std::max(clip.min.x, outer.min.x), std::max(clip.min.y, outer.min.y)};
        // Max never falls below min, so an empty clip has size 0 and not a negative one: 20 to 30
        // within 0 to 10 becomes 20 to 20.
        clip.max = {std::max(clip.min.x, std::min(clip.max.x, outer.max.x)),
                    std::max(clip.min.y, std::min(clip.max.y, outer.max.y))};
    }
    return clip;
}

std::uint32_t DrawList::Pack(Color color) const
{
    // The colour is multiplied by its opacity, with red in the lowest byte and opacity in the
    // highest. White at half opacity gives 128 in all four, and full transparency gives 0, which
    // Damage skips.
    const float opacity = std::clamp(color.a * alpha, 0.0f, 1.0f);
    const auto channel = [](float value) { return std::uint32_t(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f); };
    return channel(color.r * opacity) | channel(color.g * opacity) << 8 | channel(color.b * opacity) << 16 |
           channel(opacity) << 24;
}

} // namespace engine

/*
 * Draws a sprite into its node's rectangle, stretched, kept in shape or shown in part. SetSprite
 * also asks for a new arrangement, as the preferred size follows from the sprite.
 */
#include "engine/view/ui/Image.h"

#include "engine/base/ComponentClass.h"

namespace engine
{

COMPONENT(Image)

void Image::SetSprite(Sprite sprite)
{
    _sprite = std::move(sprite);
    Redraw();
    AskForRoom(GetNode());
}

void Image::SetNativeSize()
{
    if (_sprite)
        GetNode().SetSize(_sprite.NativeSize());
}

void Image::SetFrame(int frame)
{
    // The number is kept even without frames. With three frames, 5 shows the last one, index 2.
    _frame = frame;
    if (!_frames.empty())
        SetSprite(_frames[static_cast<std::size_t>(std::clamp(frame, 0, static_cast<int>(_frames.size()) - 1))]);
}

void Image::Created()
{
    if (!_sprite)
        SetFrame(_frame);
}

void Image::FieldAnimated(const void* field)
{
    // The new value is already in the field: SetFrame swaps the picture for it, SetAmount brings
    // it back into 0 to 1.
    if (field == &_frame)
        SetFrame(_frame);
    else if (field == &_amount)
        SetAmount(_amount);
}

std::optional<Effect> Image::GetEffect() const
{
    if (_hue == 0 && _saturation == 1 && _blur <= 0)
        return std::nullopt;
    return Effect{.hue = _hue, .saturation = _saturation, .blur = _blur};
}

/// One with a border fits any size from that of its corners on.
Vec2 Image::PreferredSize(float width) const
{
    const Vec2 native = _sprite.NativeSize();
    if (_keepsAspect && width > 0 && native.x > 0)
        return native * (width / native.x);
    const Insets& border = _sprite.border;
    const Insets& margin = _sprite.margin;
    return {border.Across() > 0 ? border.Across() - margin.Across() : native.x,
            border.Down() > 0 ? border.Down() - margin.Down() : native.y};
}

void Image::Draw(DrawList& list)
{
    if (!_sprite)
        return;
    Rect area = GetNode().Area();
    if (_keepsAspect)
    {
        const Vec2 native = _sprite.NativeSize();
        // A 200 x 100 picture in a 300 x 300 node takes the smaller ratio, 1.5, and becomes 300 x
        // 150.
        const Vec2 half = native * (std::min(area.Size().x / native.x, area.Size().y / native.y) / 2);
        area = {area.Centre() - half, area.Centre() + half};
    }
    // Must outlive the drawing call below, since the paint only points to it.
    const std::optional<Effect> effect = GetEffect();
    Paint paint{
        .tint = _color, .blend = _blend, .fill = _fill, .amount = _amount, .effect = effect ? &*effect : nullptr};
    if (_keepsEnds)
    {
        // The rectangle itself shrinks, 300 wide at 0.5 to 150, so the paint's own amount goes
        // back to 1.
        area.max.x = area.min.x + area.Size().x * _amount;
        paint.amount = 1;
    }
    list.transform = GetNode().World();
    list.Image(area, _sprite, paint);
}

} // namespace engine

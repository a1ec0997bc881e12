#pragma once

#include "engine/view/draw/DrawList.h"
#include "engine/view/ui/Graphic.h"

namespace engine
{

/// A picture, fitted to its node by its border if it has one. Shows nothing while it has none. A movie or another
/// drawing is a picture too: image.SetSprite(Sprite(texture)).
class Image : public Graphic, public Measured, public Animated
{
public:
    const Sprite& GetSprite() const { return _sprite; }
    void SetSprite(Sprite sprite);
    /// Gives the node the size at which the picture is neither stretched nor shrunk.
    void SetNativeSize();

    /// How much of it is shown, 0 to 1, from the side that `fill` names.
    float GetAmount() const { return _amount; }
    void SetAmount(float amount) { Change(_amount, std::clamp(amount, 0.0f, 1.0f)); }

    void SetBlend(Blend blend) { Change(_blend, blend); }
    /// Degrees round the colour wheel.
    void SetHue(float hue) { Change(_hue, hue); }
    /// 0 is grey, 1 as it was drawn.
    void SetSaturation(float saturation) { Change(_saturation, saturation); }
    /// A radius in pixels of the picture.
    void SetBlur(float blur) { Change(_blur, blur); }

    /// Shows one of the layout's `frames`, counted from 0; the nearest when there is no such one.
    void SetFrame(int frame);

    Vec2 PreferredSize(float width = 0) const override;

    FIELDS(Graphic, _sprite, _fill, _amount, _blend, _keepsAspect, _keepsEnds, _hue, _saturation, _blur, _frames,
           _frame)

protected:
    /// Nothing while the colours are as they were drawn.
    virtual std::optional<Effect> GetEffect() const;

    void Created() override;
    void FieldAnimated(const void* field) override;
    void Draw(DrawList& list) override;

private:
    Sprite _sprite;
    Fill _fill = Fill::FromLeft;
    float _amount = 1;
    Blend _blend = Blend::Normal;
    bool _keepsAspect = false; // as large as fits the node, in its middle
    bool _keepsEnds = false;   // less of it is a narrower picture, not one that is cut off
    float _hue = 0;
    float _saturation = 1;
    float _blur = 0;
    std::vector<Sprite> _frames;
    int _frame = 0;
};

} // namespace engine

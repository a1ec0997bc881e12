#pragma once

#include "engine/view/draw/DrawList.h"
#include "engine/view/ui/Graphic.h"

namespace engine
{

/// A picture, fitted to its node by its border if it has one. Shows nothing while it has none. A movie or another
/// drawing is a picture too: image.SetSprite(Sprite(texture)).
class Image : public Graphic, public Measured
{
public:
    const Sprite& GetSprite() const { return _sprite; }
    void SetSprite(Sprite sprite);
    /// Gives the node the size at which the picture is neither stretched nor shrunk.
    void SetNativeSize();

    /// How much of it is shown, 0 to 1, from the side that `fill` names.
    float GetAmount() const { return _amount; }
    void SetAmount(float amount) { Change(_amount, std::clamp(amount, 0.0f, 1.0f)); }
    void SetFill(Fill fill) { Change(_fill, fill); }

    void SetBlend(Blend blend) { Change(_blend, blend); }
    void SetEffect(const std::optional<Effect>& effect);

    Vec2 PreferredSize(float width = 0) const override;

    FIELDS(Graphic, _sprite, _fill, _amount, _blend, _keepsAspect, _keepsEnds, _tiled)

protected:
    void Draw(DrawList& list) override;

private:
    Sprite _sprite;
    Fill _fill = Fill::FromLeft;
    float _amount = 1;
    Blend _blend = Blend::Normal;
    bool _keepsAspect = false; // as large as fits the node, in its middle
    bool _keepsEnds = false;   // less of it is a narrower picture, not one that is cut off
    bool _tiled = false;       // repeated at its own size
    std::optional<Effect> _effect;
};

} // namespace engine

#include "engine/view/draw/Sprite.h"

namespace engine
{

Sprite::Sprite(TexturePtr whole, float pixelsPerUnit) : texture(std::move(whole))
{
    if (!texture)
        return;
    width = float(texture->Width());
    height = float(texture->Height());
    size = Vec2{width, height} * (1 / pixelsPerUnit);
}

} // namespace engine

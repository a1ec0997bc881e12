/*
 * Makes a sprite cover a whole texture, with its size in design units, and reads insets from
 * layout text.
 */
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

FieldType FieldTraits<Insets>::Make()
{
    return {.parse = [](void* at, std::string_view text)
            {
                auto& insets = *static_cast<Insets*>(at);
                // Four numbers are written from `left` onwards, so the fields must stay in the
                // order left, top, right, bottom.
                if (!ParseNumbers(text, {&insets.left, 1}))
                    return ParseNumbers(text, {&insets.left, 4});
                insets.top = insets.right = insets.bottom = insets.left;
                return true;
            }};
}

} // namespace engine

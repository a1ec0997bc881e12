/*
 * Looks up a colour by the numeric value of its type and gives it to the image, whose own alpha
 * replaces that of the colour.
 */
#include "controls/image/BaseTextureColor.h"

#include "core/util/ColorUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Image.h"

COMPONENT(BaseTextureColor)

void BaseTextureColor::SetColor(YarboConfig::TextureColorType type)
{
    textureColorType = type;
    auto* image = Get<Image>();
    if (!image)
        return;
    Color color = ColorUtil::GetColorRGBA(static_cast<std::uint32_t>(type));
    color.a = image->GetAlpha();
    image->SetColor(color);
}

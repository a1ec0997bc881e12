#pragma once

#include "core/util/YarboConfig.h"
#include "engine/base/Node.h"

/// Gives the image of its node one of the game's colours.
class BaseTextureColor final : public Component
{
public:
    /// The image keeps its alpha.
    void SetColor(YarboConfig::TextureColorType type);

    FIELDS(Component, textureColorType)

protected:
    void Created() override { SetColor(textureColorType); }

private:
    YarboConfig::TextureColorType textureColorType = YarboConfig::TextureColorType::white1;
};

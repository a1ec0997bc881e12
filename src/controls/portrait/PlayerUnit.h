#pragma once

#include "engine/base/Node.h"

class BaseAsyncImage;

/// The card picture by which a player is known in rankings. The template is ui/player.
class PlayerUnit final : public Component
{
public:
    /// 0: the player has none.
    void SetData(int imageId);

    FIELDS(Component, _mainImage)

private:
    Ptr<BaseAsyncImage> _mainImage;
};

#pragma once

#include "engine/base/Node.h"
#include "engine/view/draw/Sprite.h"

class AnimationController;
namespace engine
{
class Image;
}

/// The banner with a turn's number. It counts to 99.
class StartTurnEffect final : public Component
{
public:
    Task<> Play(int turn, CancelToken ct = {});

    FIELDS(Component, _numberSprites, _digit1, _digit2, _animationController)

private:
    std::vector<Sprite> _numberSprites;
    Ptr<Image> _digit1; // the ones
    Ptr<Image> _digit2;
    Ptr<AnimationController> _animationController;
};

#pragma once

#include "engine/base/Node.h"
#include "engine/base/Tween.h"

class BaseText;

/// A banner that comes from the right, stays for two seconds and leaves to the left.
class QuestInGameBarDialog final : public Component
{
public:
    /// Takes the place where it stands for the one to stay at, and hides.
    void Init();
    Task<> Play();
    bool isAnimating() const { return _moveAnimation.IsPlaying(); }

    FIELDS(Component, _messageText)

private:
    Ptr<BaseText> _messageText;

    Vec2 _cutInFrom;
    Vec2 _cutInTo;
    Vec2 _cutOutTo;
    Tween _moveAnimation;
    Semaphore _plays;
};

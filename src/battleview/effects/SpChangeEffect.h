#pragma once

#include "engine/base/Node.h"

class BaseText;

/// The number that drifts up from a card whose SP change. Its node has a CanvasGroup.
class SpChangeEffect final : public Component
{
public:
    void Init();
    /// Changes that come quickly show one after the other.
    Task<> Play(int spChanges);

    FIELDS(Component, _spChangesText, _spMoveTo)

private:
    Ptr<BaseText> _spChangesText;
    Vec2 _spMoveTo{0, 10};

    Vec2 _initialPosition;
    Semaphore _activeAnimation;
};

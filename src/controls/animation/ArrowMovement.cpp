/*
 * Mirrors the arrow and its path for the right-hand direction, then moves it by _distance and back
 * without end, half a second each way.
 */
#include "controls/animation/ArrowMovement.h"

#include "engine/base/Tween.h"

COMPONENT(ArrowMovement)

void ArrowMovement::Started()
{
    if (_direction == Direction::RIGHT)
    {
        _Arrow->SetScale({-1, 1, 1});
        _distance = -_distance;
    }
    Sequence()
        .Then(Tween::PositionX(*_Arrow, _Arrow->Position().x + _distance, 0.5))
        .Pause(0.5)
        .SetLoops(Tween::Endless, Loop::BackAndForth)
        .SetOwner(*this);
}

#pragma once

#include "controls/list/RecyclingList.h"

/// Beside a list that glides freely: once it is slow enough, it settles on the nearest cell.
class ScrollerSnapController final : public Component
{
public:
    Event<int> onSnapped; // the cell's index, when it has arrived

    FIELDS(Component, _alignment, _snapVelocityThreshold, _snapTweenTime, onSnapped)

protected:
    void Created() override;
    void Update() override;

private:
    float _alignment = 0.5f;
    float _snapVelocityThreshold = 300; // units a second
    float _snapTweenTime = 0.2f;
    Ptr<RecyclingList> _scroller;
    bool _isAdrift = false; // the player has moved it since it last settled
};

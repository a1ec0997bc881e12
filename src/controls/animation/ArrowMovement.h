#pragma once

#include "engine/base/Node.h"

/// Lets an arrow, drawn pointing left, nod sideways for ever.
class ArrowMovement final : public Component
{
public:
    MEMBER_ENUM(Direction, int, LEFT = 0, RIGHT = 1)

    FIELDS(Component, _Arrow, _direction, _distance)

protected:
    void Started() override;

private:
    Ptr<Node> _Arrow;
    Direction _direction = Direction::LEFT;
    float _distance = 5;
};

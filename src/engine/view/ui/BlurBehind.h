#pragma once

#include "engine/base/Node.h"

namespace engine
{

/// Blurs all that lies behind it, on the whole screen. Groups can fade it.
class BlurBehind final : public Component
{
public:
    FIELDS(Component, _amount)

protected:
    void Draw(DrawList& list) override;

private:
    float _amount = 1;
};

} // namespace engine

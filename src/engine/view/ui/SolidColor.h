#pragma once

#include "engine/view/ui/Graphic.h"

namespace engine
{

/// A plain rectangle.
class SolidColor final : public Graphic
{
protected:
    void Draw(DrawList& list) override;
};

} // namespace engine

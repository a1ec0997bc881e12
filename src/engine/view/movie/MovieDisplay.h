#pragma once

#include "engine/view/draw/DrawList.h"
#include "engine/view/ui/Graphic.h"

namespace engine
{

/// How a movie is brought into a rectangle of another shape: whole and as large as fits, cut so that it covers all, or
/// stretched.
NAMED_ENUM(MovieFit, int, Inside, Cover, Stretch)

/// Shows in the middle of its node what the nearest MediaPlayer above it plays.
class MovieDisplay final : public Graphic
{
public:
    FIELDS(Graphic, _fit, _blend)

protected:
    void Draw(DrawList& list) override;

private:
    MovieFit _fit = MovieFit::Inside;
    Blend _blend = Blend::Normal;
};

} // namespace engine

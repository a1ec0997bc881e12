#pragma once

#include "engine/view/draw/TextLayout.h"

namespace engine
{

/// Where things stand in their box. Layouts say it with the words of anchors: "center", "top-left", "right".
struct Align
{
    AlignAcross across = AlignAcross::Left;
    AlignDown down = AlignDown::Top;

    /// The part of the spare room that lies to the left of them, and above them.
    float Left() const { return float(across) / 2; }
    float Above() const { return float(down) / 2; }

    friend bool operator==(const Align&, const Align&) = default;
};

template<>
struct FieldTraits<Align>
{
    static FieldType Make();
};

} // namespace engine

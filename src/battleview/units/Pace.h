#pragma once

/// How a change comes onto the screen.
enum class Pace
{
    Smooth,
    AtOnce
};

#pragma once

#include "engine/base/Animator.h"
#include "engine/base/Wait.h"

struct TimelineExtension
{
    static bool IsDone(const Animator& director) { return director.NormalisedTime() >= 1; }

    /// Ends with the present state of the animator, and when the animator is gone.
    static Task<> WaitForDone(Ptr<Animator> director)
    {
        while (director && !IsDone(*director))
            co_await NextFrame();
    }
};

#pragma once

#include "engine/base/Task.h"

struct DTOMypageCharacter;

/// The members whom the player wants to see on my page.
struct DisplayMembers
{
    /// Those of them who are still there; the favourite alone when none is.
    static std::vector<int> Current();

    /// What one of them says now; of several, never the one who is shown. Failing that it is a line of the favourite,
    /// or null.
    static const DTOMypageCharacter* PickLine(int shownMemberId);

    /// Lets the player choose them. True when the server has the new choice.
    static Task<bool> Choose();
};

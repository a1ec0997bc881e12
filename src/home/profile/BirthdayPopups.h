#pragma once

#include "engine/base/Task.h"

struct Birthday
{
    int month = 1;
    int day = 1;
};

/// Lets the player choose a day of the year and confirm it; nothing when he leaves before that.
Task<std::optional<Birthday>> AskForBirthday();

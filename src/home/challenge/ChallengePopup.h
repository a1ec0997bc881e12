#pragma once

#include "core/util/YarboEnum.h"
#include "engine/base/Task.h"

/// Fetches the missions and opens their board: on the tab of that kind, or on the first when it has none.
Task<> ShowChallengePopup(ChallengeType challengeType);

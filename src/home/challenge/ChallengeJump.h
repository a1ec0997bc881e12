#pragma once

#include "api/userdata/ChallengeUtil.h"
#include "engine/base/Task.h"

namespace ChallengeUtil
{

/// Tells what there is to do, and takes the player to where it is done if he wants.
Task<> ShowDetail(ChallengeData data);

/// Whether a jump string leads nowhere that the player may go yet.
bool IsNagative(const std::string& transition);

} // namespace ChallengeUtil

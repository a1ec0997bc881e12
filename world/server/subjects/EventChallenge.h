#pragma once

#include "api/userdata/EventMesUserChallenge.h"

namespace server
{

/// The points of a lane story event within each of its limited terms. They count themselves; a handler whose answer is
/// to tell them opens this state.
struct EventChallenges : Record
{
    static constexpr const char* Name = "event challenges";
    std::vector<EventMesUserChallengeModel> event_mes_user_challenge;
    FIELDS(Record, event_mes_user_challenge)
};

} // namespace server

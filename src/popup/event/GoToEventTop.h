#pragma once

#include "engine/base/Task.h"

namespace EventUtil
{

/// Leads to an event's top page while the event is open, and tells that it is over otherwise. The boyfriend ranking
/// event first has the player agree to its notice.
void GoToEventTop(int eventId, bool forceChangeScene);

/// With a button that leads to my page.
Task<> TellItIsOver();
} // namespace EventUtil

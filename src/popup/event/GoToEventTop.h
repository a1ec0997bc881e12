#pragma once

#include "engine/base/Task.h"

namespace EventUtil
{

/// Leads to an event's top page while the event is open, and tells that it is over otherwise. The boyfriend ranking
/// event first has the player agree to its notice.
void GoToEventTop(int eventId, bool forceChangeScene);
/// The same for the event that the player went to last; my page when there was none.
void ReloadLastEventTop();

/// With a button that leads to my page.
Task<> TellItIsOver();
} // namespace EventUtil

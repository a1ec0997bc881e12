#include "api/localsave/LocalSaveTips.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventSmrTips.h"
#include "masterdata/tables/Events.h"
#include "tests/journeys/run/Arrival.h"

namespace
{

/// The device, not the server, knows which of an event's tips were read.
const DeviceMemory smrTips(
    [](const Arrival& arrival)
    {
        if (arrival.lines.contains("tips unseen"))
            return;
        for (const DTOEvents& event : Master<EventsMasterAccessor>().All())
            if (event.type == "smr")
                for (const DTOEventSmrTips& tips : Master<EventSmrTipsMasterAccessor>().All(event.id))
                    LocalSaveTips::Instance().SetEventTipsRead(event.id, tips.category);
    });

} // namespace

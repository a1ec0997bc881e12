#include "api/localsave/LocalSaveTips.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventMesRewardEndLaneClear.h"
#include "masterdata/tables/EventSmrTips.h"
#include "masterdata/tables/Events.h"
#include "tests/journeys/run/Arrival.h"
#include "tests/journeys/run/Verb.h"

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

/// Every lane of the local game has all kinds of endings.
void DropEnding(Player&, const Step& step)
{
    for (const auto& row : Master<EventMesRewardEndLaneClearMasterAccessor>().All(std::stoi(step.Word(0))))
        if (row.laneId == std::stoi(step.Word(1)) && row.endCategoryId == std::stoi(step.Word(2)))
            const_cast<DTOEventMesRewardEndLaneClear&>(row).laneId = 0;
}

const Verb UNNAMED[]{{"drop-ending", DropEnding}};

} // namespace

#include "api/endpoints/HomeRequests.h"
#include "world/server/Handler.h"
#include "world/server/shared/Holdings.h"

namespace server
{

namespace
{

struct Visits : Record
{
    static constexpr const char* Name = "visits";
    std::string lastDay; // when the day of his last one began
    FIELDS(Record, lastDay)
};

void GetHome(Call& call, HomeGetResponse& answer)
{
    if (BeginsNewDay(call, call.State<Visits>().lastDay, Reset::AtResetHour))
        Report(call, {Did::Login});
    Subject::Tell(&Subject::Parts::onHome, call, answer);
}

void GetBadge(Call& call, HomeBadgeResponse& answer)
{
    for (const UserPresentModel& present : call.State<Presents>().all)
        answer.presentCount += IsWaiting(call, present);
}

/// today: he has been on my page today, so that nothing greets him there
void PrepareVisit(Call& call, Words&)
{
    HomeGetResponse unseen;
    GetHome(call, unseen);
}

const Subject subject({
    .endpoints = {Handles<HomeGetRequest>(GetHome), Handles<HomeBadgeRequest>(GetBadge)},
    .lines = {{"today", PrepareVisit}},
});

} // namespace

} // namespace server

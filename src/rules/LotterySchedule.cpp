/*
 * Turns a campaign's schedule rows into one entry window and a list of draw windows, then compares
 * the game's time with them. The window pointers it hands out point into the schedule itself and
 * last no longer than it does.
 */
#include "rules/LotterySchedule.h"

#include "core/util/GameClock.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/CampaignLotySchedule.h"

LotterySchedule::LotterySchedule(int campaignId)
{
    constexpr int SCHEDULE_DAY_TYPE_ENTRY = 0;
    std::vector<DTOCampaignLotySchedule> rows = Master<CampaignLotyScheduleMasterAccessor>().All(campaignId);
    // Awaited and Nearest take the list's order as the order in time, so ids must rise with the
    // dates. Sorting a copy leaves the table alone.
    std::ranges::stable_sort(rows, {}, &DTOCampaignLotySchedule::id);
    for (const DTOCampaignLotySchedule& row : rows)
    {
        const Window window{DateUtil::StringToDateTime(row.startAt), DateUtil::StringToDateTime(row.endAt)};
        if (row.dayType != SCHEDULE_DAY_TYPE_ENTRY)
            _windows.push_back(window);
        else if (!_entry)
            _entry = window;
    }
}

bool LotterySchedule::IsEntryTime() const
{
    return _entry && _entry->Holds(GameClock::Now());
}

bool LotterySchedule::IsCanSrawnLottery(std::string_view lastCheckedAt) const
{
    const Window* open = FirstWhere(_windows, [](const Window& window) { return window.Holds(GameClock::Now()); });
    // A last draw at 11:00 blocks a window from 10:00 to 12:00, but not a later one.
    return open && !IsEntryTime() && (lastCheckedAt.empty() || !open->Holds(DateUtil::StringToDateTime(lastCheckedAt)));
}

auto LotterySchedule::Awaited() const -> const Window*
{
    return !_windows.empty() && GameClock::Now() < _windows.front().startAt ? &_windows.front() : nullptr;
}

auto LotterySchedule::Nearest() const -> const Window*
{
    const Window* ahead = FirstWhere(_windows, [](const Window& window) { return GameClock::Now() <= window.endAt; });
    return ahead || _windows.empty() ? ahead : &_windows.back();
}

bool LotterySchedule::BeginsToday() const
{
    const Window* next = Nearest();
    return next && GameClock::Now() < next->startAt && GameClock::Now().Date() == next->startAt.Date();
}

bool LotterySchedule::IsOver() const
{
    // Nearest gives an ended window only when all have ended. Without windows this is false.
    return Nearest() && Nearest()->endAt < GameClock::Now();
}

#pragma once

#include "api/userdata/EventSmrUserMemoryrank.h"
#include "event/common/EventRankUpBarView.h"
#include "event/common/NextReward.h"

struct DTOEventSmrMemoryrank;

/// The memory rank: regular ranks with rising totals, and after the last of them one that repeats without end.
namespace MemoryRank
{

/// What raises it.
int GetRankUpItemId(int eventId);
int GetLastRegularRank(int eventId);

/// The regular gauge below the last regular rank, and the repeating one from there on.
BaseGaugeData GetGauge(const EventSmrUserMemoryrankModel& own);
/// From 0 to 1; full where there is nothing more to gain.
float GetFill(const EventSmrUserMemoryrankModel& own);
NextReward<DTOEventSmrMemoryrank> GetNextPrize(const EventSmrUserMemoryrankModel& own);

EventRankUpBar::Data GetRankUp(const EventSmrUserMemoryrankModel& before, const EventSmrUserMemoryrankModel& after);

} // namespace MemoryRank

/*
 * Keeps the draw counts of each way to draw, under a key joined from gacha id and detail id, and
 * answers how many draws still count. Daily counts are not reset in storage; they merely read as 0
 * once their day is over.
 */
#include "api/userdata/UserGachaCount.h"

#include "core/util/GameClock.h"
#include "masterdata/Constant.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Gacha.h"
#include "masterdata/tables/GachaBeginner.h"

namespace
{
std::string Key(int gachaId, int gachaDetailId)
{
    // The dash keeps pairs apart: 1 and 23 give "1-23", 12 and 3 give "12-3".
    return fmt::format("{}-{}", gachaId, gachaDetailId);
}
} // namespace

void UserGachaCount::CreateMapData(const Rows<UserGachaCountModel>& list)
{
    for (const auto& count : list)
        AddDataMap(Key(count->gachaId, count->gachaDetailId), count);
}

Rows<UserGachaCountModel> UserGachaCount::GetUserGachaCounts(int gachaId) const
{
    // Works on a copy, so that filtering leaves the stored rows alone.
    Rows<UserGachaCountModel> counts = All();
    std::erase_if(counts, [gachaId](const auto& count) { return count->gachaId != gachaId; });
    return counts;
}

Row<UserGachaCountModel> UserGachaCount::GetUserGachaCount(int gachaId, int gachaDetailId) const
{
    return GetById(Key(gachaId, gachaDetailId));
}

int UserGachaCount::GetUserGachaDrawCount(int gachaId, int gachaDetailId, bool isDaily) const
{
    const auto count = GetUserGachaCount(gachaId, gachaDetailId);
    if (!count)
        return 0;
    if (isDaily && !count->resetAt.empty())
    {
        const int resetHour = Constant::DATE_SWITCH_HOUR_0000();
        // With a switch hour of 4, a count begun on Monday at 10:00 holds until Tuesday at 04:00.
        const DateTime nextReset = DateUtil::StringToDateTime(count->resetAt).Date().AddDays(1).AddHours(resetHour);
        if (GameClock::Now() >= nextReset)
            return 0;
    }
    return count->drawCount;
}

bool UserGachaCount::IsBeginnerGachaDone(int gachaId) const
{
    const DTOGacha* gacha = Master<GachaMasterAccessor>().Find(gachaId);
    if (!gacha || gacha->type != "Beginner")
        return false;
    const auto isUsedUp = [&](const DTOGachaBeginner& draw)
    {
        const auto count = GetUserGachaCount(gachaId, draw.id);
        // A draw never made has no count and so is not used up.
        return count && count->drawCount >= draw.numberLimit;
    };
    auto& draws = Master<GachaBeginnerMasterAccessor>();
    // A beginners' gacha without any draws in the table counts as done.
    return !draws.IsExists(gachaId) || std::ranges::all_of(draws.All(gachaId), isUsedUp);
}

/*
 * Picks the material term that counts now, by filtering the table by date and taking the highest
 * priority.
 */
#include "masterdata/tables/BattleMaterialTerm.h"

#include "core/util/GameClock.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Rows.h"

const DTOBattleMaterialTerm* BattleMaterialTermMasterAccessor::GetActiveTerm()
{
    const DateTime now = GameClock::Now();
    const auto active = AllWhere(All(), [now](const DTOBattleMaterialTerm& term)
                                 { return DateUtil::IsBetween(term.startAt, term.endAt, now); });
    // Of equal priorities the first in the list wins.
    const auto highest = std::ranges::max_element(active, {}, &DTOBattleMaterialTerm::priority);
    return highest == active.end() ? nullptr : *highest;
}

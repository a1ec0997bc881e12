#include "rules/MemberUtil.h"

#include "core/util/GameClock.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"

std::vector<int> MemberUtil::GetCurrentMemberIds()
{
    std::vector<int> ids;
    const DateTime now = GameClock::Now();
    for (const DTOMember& member : Master<MemberMasterAccessor>().All())
        if (DateUtil::IsBetween(member.releaseAt, member.endAt, now))
            ids.push_back(member.id);
    return ids;
}

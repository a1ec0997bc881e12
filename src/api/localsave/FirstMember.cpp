/*
 * Picks the first available member of the master data, or 0 when none is available.
 */
#include "api/localsave/FirstMember.h"

#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"

int FirstMemberId()
{
    const auto& members = Master<MemberMasterAccessor>().GetAvailableList();
    return members.empty() ? 0 : members.front().id;
}

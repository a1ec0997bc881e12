#pragma once

#include "api/localsave/Entries.h"
#include "api/localsave/FirstMember.h"
#include "core/corelib/LocalSaveSingleton.h"

/// The member that was last looked at, and levels as they were then.
struct LocalSaveMember : LocalSaveSingleton<LocalSaveMember>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveMember";

    struct Member : Record
    {
        int memberId = 0;
        int memberLevel = 0;
        FIELDS(Record, memberId, memberLevel)
    };

    int lastViewMemberId;
    std::vector<Member> members;
    FIELDS(Record, lastViewMemberId, members)

    /// Begins with the first member of the master data, which must be there.
    LocalSaveMember() : lastViewMemberId(FirstMemberId()) {}

    void SetLastViewMemberId(int memberId)
    {
        lastViewMemberId = memberId;
        Save();
    }
    void SetMemberLevel(int memberId, int memberLevel)
    {
        Entries::FindOrAdd(members, &Member::memberId, memberId).memberLevel = memberLevel;
        Save();
    }
    int GetMemberLevel(int memberId) { return Entries::FindOrAdd(members, &Member::memberId, memberId).memberLevel; }
};

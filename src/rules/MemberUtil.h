#pragma once

#include <vector>

struct DTOMember;

/// Which members exist for the player now, in the table's order. A member is current between his two dates, and a
/// former one afterwards.
struct MemberUtil
{
    /// Current and former ones.
    static std::vector<const DTOMember*> GetReleaseMembers();
    static std::vector<const DTOMember*> GetCurrentMembers();
    static std::vector<int> GetCurrentMemberIds();
    /// The former ones of whom the player holds no card; filters leave them out.
    static std::vector<int> GetHasntCarTransferdMemberIds();
    /// Those of the album: the current ones, and the former ones of whom the player has something.
    static std::vector<int> GetHasCollectionMemberIds();
};

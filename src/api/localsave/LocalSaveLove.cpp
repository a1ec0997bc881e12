/*
 * Looks up and updates lists about members: the last animated battle is keyed by member and
 * difficulty together, the two badge counts by member alone. Each saving method changes its list
 * in memory first and then saves the record.
 */
#include "api/localsave/LocalSaveLove.h"

#include "api/localsave/Entries.h"

namespace
{
// The member that was looked at last stands at the end.
void SetCount(std::vector<LocalSaveLove::BattleBadgeData>& list, int memberId, int count)
{
    // The old entry is erased so that the new one is appended: saving member 1 in the list 1, 2
    // gives 2, 1. Updating in place would lose this order.
    std::erase_if(list, [=](const auto& data) { return data.memberId == memberId; });
    Entries::FindOrAdd(list, &LocalSaveLove::BattleBadgeData::memberId, memberId).count = count;
}
} // namespace

int LocalSaveLove::GetLastAnimatedBattleId(int memberId, QuestDifficulty difficulty) const
{
    for (const BattleListAnimationData& data : battleListAnimationDataList)
        if (data.memberId == memberId && data.difficulty == difficulty)
            return data.lastAnimatedBattleId;
    return 0;
}

void LocalSaveLove::SaveLastAnimatedBattleId(int memberId, QuestDifficulty difficulty, int lastAnimatedBattleId)
{
    const auto found = std::ranges::find_if(battleListAnimationDataList, [=](const BattleListAnimationData& data)
                                            { return data.memberId == memberId && data.difficulty == difficulty; });
    // Appending may move the list's storage, so the reference comes from emplace_back itself and
    // the iterator is not used afterwards.
    BattleListAnimationData& data =
        found == battleListAnimationDataList.end() ? battleListAnimationDataList.emplace_back() : *found;
    // A new entry needs both keys; for one that was found they are written again unchanged.
    data.memberId = memberId;
    data.difficulty = difficulty;
    data.lastAnimatedBattleId = lastAnimatedBattleId;
    Save();
}

void LocalSaveLove::SaveHardBadgeCount(int memberId, int count)
{
    SetCount(hardBadgeDataList, memberId, count);
    Save();
}

void LocalSaveLove::SaveMemberPageBadgeCount(int memberId, int count)
{
    SetCount(memberPageBadgeDataList, memberId, count);
    Save();
}

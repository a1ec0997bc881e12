/*
 * Finds battles in a table of their own for each member: the member id chooses the table, then
 * stage and difficulty choose the rows in it. One method gives a single battle, the other all
 * difficulties of a stage, and both throw when nothing matches, so neither a null nor an empty map
 * comes back.
 */
#include "masterdata/tables/BattleLoveMember.h"

#include "core/util/YarboEnum.h"
#include "masterdata/Rows.h"

const DTOBattleLoveMember* BattleLoveMemberMasterAccessor::Find(int memberId, int stageId, QuestDifficulty difficulty)
{
    const auto isWanted = [&](const DTOBattleLoveMember& battle)
    { return battle.stageId == stageId && battle.difficulty == static_cast<int>(difficulty); };
    if (const DTOBattleLoveMember* battle = LastWhere(All(memberId), isWanted))
        return battle;
    // The member shows in the table name, so the text names only stage and difficulty.
    throw MissingRow(KeyedTableName(FilePath, std::array{memberId}),
                     fmt::format("for stage {}, {}", stageId, NameOf(difficulty)));
}

std::map<int, const DTOBattleLoveMember*> BattleLoveMemberMasterAccessor::FindDifficultyMap(int memberId, int stageId)
{
    std::map<int, const DTOBattleLoveMember*> battles;
    // Assigning by key means that a later row replaces an earlier one of the same difficulty.
    for (const DTOBattleLoveMember& battle : All(memberId))
        if (battle.stageId == stageId)
            battles[battle.difficulty] = &battle;
    if (battles.empty())
        throw MissingRow(KeyedTableName(FilePath, std::array{memberId}), fmt::format("for stage {}", stageId));
    return battles;
}

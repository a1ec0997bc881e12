/*
 * Picks a member's played battles by difficulty. The played rows do not carry the difficulty, so
 * each is looked up in the master table by member and battle id.
 */
#include "api/userdata/UserBattleLove.h"

#include "core/util/YarboEnum.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleLoveMember.h"

Rows<UserBattleLoveModel> UserBattleLove::GetListByDifficulty(int memberId, QuestDifficulty difficulty) const
{
    Rows<UserBattleLoveModel> battles;
    for (const auto& battle : All())
    {
        if (battle->memberId != memberId)
            continue;
        const DTOBattleLoveMember* stage =
            Master<BattleLoveMemberMasterAccessor>().Find(memberId).Find(battle->battleId);
        // A battle that the master table does not know is left out, whatever the difficulty asked
        // for.
        if (stage && stage->difficulty == static_cast<int>(difficulty))
            battles.push_back(battle);
    }
    return battles;
}

#pragma once

#include "api/userdata/UserBattleLove.h"
#include "api/userdata/UserBattleMaterial.h"
#include "api/userdata/UserBattleMaterialCounter.h"
#include "world/server/shared/Battles.h"

namespace server
{

/// How far the player has come on the stages outside events. A stage has a row from its first start on.
struct Battles : Record
{
    static constexpr const char* Name = "battles";
    std::vector<UserBattleLoveModel> user_battle_love;
    std::vector<UserBattleMaterialModel> user_battle_material;
    std::vector<UserBattleMaterialCounterModel> user_battle_material_counter;
    std::vector<int> wonBranchIds;
    FIELDS(Record, user_battle_love, user_battle_material, user_battle_material_counter, wonBranchIds)
};

namespace battle
{

/// Refuses a battle that the member does not have.
Stage LoveStage(int memberId, int battleId);

/// Notes a love battle's first clear and its missions, and pays for them. Gives the numbers of the missions that are
/// fulfilled for the first time.
std::vector<int> NoteLoveBattle(Call& call, const Stage& stage, const Outcome& outcome);

/// Whether the player has won that love battle once.
bool HasWonLoveBattle(Call& call, int battleId);

} // namespace battle

} // namespace server

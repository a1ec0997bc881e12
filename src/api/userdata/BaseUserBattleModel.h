/*
 * Copies what the love and material battle rows have in common into one plain struct, so that a
 * page can treat both kinds alike. The copy does not follow later changes of the row.
 */
#pragma once

#include "api/userdata/UserBattleLove.h"
#include "api/userdata/UserBattleMaterial.h"

/// What quest pages show of a battle, whichever kind it is.
struct BaseUserBattleModel
{
    int battleId = 0;
    int isClearedMission1 = 0;
    int isClearedMission2 = 0;
    int isClearedMission3 = 0;
    int isFirstCleared = 0;

    BaseUserBattleModel() = default;
    /// All stay 0 for a battle that was never played (null).
    explicit BaseUserBattleModel(const Row<UserBattleLoveModel>& battle) { Take(battle); }
    explicit BaseUserBattleModel(const Row<UserBattleMaterialModel>& battle) { Take(battle); }

    // Only exactly 1 counts as set, here and for the missions.
    bool IsFirstCleard() const { return isFirstCleared == 1; }
    bool IsClearedMission1() const { return isClearedMission1 == 1; }
    bool IsClearedMission2() const { return isClearedMission2 == 1; }
    bool IsClearedMission3() const { return isClearedMission3 == 1; }
    bool IsCompletedAllMissions() const { return IsClearedMission1() && IsClearedMission2() && IsClearedMission3(); }

private:
    // One template serves both row types, which works only while both spell these fields the same
    // way, "isCleardMission1" included.
    template<class Battle>
    void Take(const Battle& battle)
    {
        if (!battle)
            return;
        battleId = battle->battleId;
        isClearedMission1 = battle->isCleardMission1;
        isClearedMission2 = battle->isCleardMission2;
        isClearedMission3 = battle->isCleardMission3;
        isFirstCleared = battle->isFirstCleared;
    }
};

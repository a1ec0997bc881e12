/*
 * Holds one record of the last begun battle, which each update replaces as a whole without telling
 * anyone.
 */
#pragma once

#include "api/userdata/Row.h"
#include "api/userdata/Store.h"

/// The battle that was begun last.
struct UserBattleStatusModel : Record
{
    std::string userId;
    int battleId = 0;
    int memberId = 0;
    int battleType = 0;
    int deckNo = 0;
    int isPlaying = 0; // 1: not ended yet
    std::string supportUserId;
    int supportCardId = 0;
    FIELDS(Record, userId, battleId, memberId, battleType, deckNo, isPlaying, supportUserId, supportCardId)
};

class UserBattleStatus
{
public:
    UserBattleStatusModel userBattleStatusModel;

    void Update(UserBattleStatusModel status) { userBattleStatusModel = std::move(status); }
    // Before the first update isPlaying is 0, so no battle counts as running.
    bool HasPlayingBattle() const { return userBattleStatusModel.isPlaying == 1; }
};

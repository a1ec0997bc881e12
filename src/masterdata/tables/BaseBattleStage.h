#pragma once

#include "masterdata/BaseDto.h"

/// One battle stage. Its id is the battle id.
struct BaseBattleStage : BaseDto
{
    int attribute = 0;
    std::string title;
    int difficulty = 0; // 0: none
    int stamina = 0;    // what one play costs
    int playerExp = 0;
    int cardExp = 0;
    std::string missionReward;
    std::string mission1; // a mission id, "|" and its arguments
    std::string mission2;
    std::string mission3;
    std::string firstClearReward;
    std::string coinReward;
    std::string lotReward; // random rewards
    std::string enemyId;   // enemies separated by "|", the ids of one enemy's phases by ":"
    int turnSp = 0;
    int bg = 0;
    std::string bgm;
    int skipticketId = 0; // an item of the event
    FIELDS(BaseDto, attribute, title, difficulty, stamina, playerExp, cardExp, missionReward, mission1, mission2,
           mission3, firstClearReward, coinReward, lotReward, enemyId, turnSp, bg, bgm, skipticketId)

    /// The ids in `enemyId` by the place of their enemy, from 0. Throws a std::runtime_error when a piece is no number.
    std::map<int, std::vector<int>> ConvertEnemyIds() const;
};

/// A stage of an event.
struct BaseDTOEventStage : BaseBattleStage
{
    int eventPoint = 0; // earned by a clear
    int specialskipticketId = 0;
    FIELDS(BaseBattleStage, eventPoint, specialskipticketId)
};

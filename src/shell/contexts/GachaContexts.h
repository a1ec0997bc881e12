#pragma once

#include "api/userdata/RewardModel.h"
#include "shell/page/BaseUISceneContext.h"

struct GachaSceneContext : BaseUISceneContext
{
    int initGachaId = 0;  // in focus at first
    int initTicketId = 0; // or the first gacha that takes this ticket
    FIELDS(BaseUISceneContext, initGachaId, initTicketId)
};

struct GachaAnimationSceneContext : BaseUISceneContext
{
    int gachaId = 0;
    int detailId = 0;
    int drawCount = 0;
    std::vector<RewardModel> Rewards; // in the server's order
    std::string transactionId;        // of a draw that can be made again
    FIELDS(BaseUISceneContext, gachaId, detailId, drawCount, Rewards, transactionId)
};

struct GachaResultSceneContext : BaseUISceneContext
{
    int gachaId = 0;
    int detailId = 0;
    std::vector<RewardModel> Rewards; // in the server's order
    std::string transactionId;        // of a draw that can be made again
    FIELDS(BaseUISceneContext, gachaId, detailId, Rewards, transactionId)
};

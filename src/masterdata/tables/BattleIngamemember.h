/*
 * Holds the image, voices and costume movies for the moments of a battle, from its start to a win
 * or defeat. The start has a voice but no costume, unlike the other moments.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// How an enemy shows itself in battle. Costumes are movie names.
struct DTOBattleIngamemember : BaseDto
{
    // Spelled with a small i, unlike memberId in the enemy rows.
    int memberid = 0;
    std::string image;
    int startVoice = 0;
    int missVoice = 0;
    int criticalVoice = 0;
    int weakCriticalVoice = 0;
    std::string missCostume;
    std::string criticalCostume;
    std::string weakCriticalCostume;
    std::string winCostume;
    std::string defeatCostume;
    int winVoice = 0;
    int defeatVoice = 0;
    FIELDS(BaseDto, memberid, image, startVoice, missVoice, criticalVoice, weakCriticalVoice, missCostume,
           criticalCostume, weakCriticalCostume, winCostume, defeatCostume, winVoice, defeatVoice)
};

class BattleIngamememberMasterAccessor : public BaseMasterDataAccessor<DTOBattleIngamemember, "/battle/ingamemember">
{
};

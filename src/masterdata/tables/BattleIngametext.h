#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// What an enemy says as its HP falls.
struct DTOBattleIngametext : BaseDto
{
    int memberId = 0;
    std::string enemyHpText;
    int hpCondition = 0; // 1: from the start, 2: from 60 percent, 3: from 30 percent
    int eventId = 0;
    FIELDS(BaseDto, memberId, enemyHpText, hpCondition, eventId)
};

class BattleIngametextMasterAccessor : public BaseMasterDataAccessor<DTOBattleIngametext, "/battle/ingametext">
{
public:
    using BaseMasterDataAccessor::Find;
    /// Any of the member's texts. Throws a std::runtime_error when there is none.
    const DTOBattleIngametext* Find(int memberId, int hpCondition);
};

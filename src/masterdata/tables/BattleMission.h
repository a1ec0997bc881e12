#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// Its id is the first number in a stage's missions.
struct DTOBattleMission : BaseDto
{
    std::string type;
    std::string title;
    std::string explain; // its placeholders take the mission's arguments
    FIELDS(BaseDto, type, title, explain)
};

class BattleMissionMasterAccessor : public BaseMasterDataAccessor<DTOBattleMission, "/battle/mission">
{
};

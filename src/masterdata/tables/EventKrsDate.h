#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseBattleStage.h"

/// A date with the member whom the player courts.
struct DTOEventKrsDate : BaseDTOEventStage
{
    std::string message;
    int specialdateGaugeEffect = 0; // how much a play fills the gauge for special dates
    FIELDS(BaseDTOEventStage, message, specialdateGaugeEffect)
};

class EventKrsDateMasterAccessor : public KeyedMasterDataAccessor<DTOEventKrsDate, "/event/krs/{0}/date/{1}">
{
};

#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseEvent.h"

struct DTOEventKrsSpecialCard : BaseDTOEventSpecialCard
{
    int choiceMemberBonus = 0; // more percent for cards of the courted member
    FIELDS(BaseDTOEventSpecialCard, choiceMemberBonus)
};

class EventKrsSpecialCardMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsSpecialCard, "/event/krs/{0}/special/card">
{
};

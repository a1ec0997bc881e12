/*
 * Gives the mes events their constants, read by event id and name.
 */
#pragma once

#include "masterdata/tables/EventConstant.h"

struct DTOEventMesConstant : BaseDTOConstant
{
};

class EventMesConstantMasterAccessor
    : public EventConstantMasterAccessor<DTOEventMesConstant, "/event/mes/{0}/constant">
{
};

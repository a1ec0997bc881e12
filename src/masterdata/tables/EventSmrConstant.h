/*
 * Reads an event's constants through the shared EventConstantMasterAccessor, under a path of its
 * own.
 */
#pragma once

#include "masterdata/tables/EventConstant.h"

struct DTOEventSmrConstant : BaseDTOConstant
{
};

class EventSmrConstantMasterAccessor
    : public EventConstantMasterAccessor<DTOEventSmrConstant, "/event/smr/{0}/constant">
{
};

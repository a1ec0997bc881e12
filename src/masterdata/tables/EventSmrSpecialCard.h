/*
 * Reads an event's special cards; the row adds no columns to those of the shared event base.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseEvent.h"

struct DTOEventSmrSpecialCard : BaseDTOEventSpecialCard
{
};

class EventSmrSpecialCardMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrSpecialCard, "/event/smr/{0}/special/card">
{
};

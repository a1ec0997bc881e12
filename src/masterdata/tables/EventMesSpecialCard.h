/*
 * Reads an event's special cards; the row adds no columns to those of the shared event base.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseEvent.h"

struct DTOEventMesSpecialCard : BaseDTOEventSpecialCard
{
};

class EventMesSpecialCardMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventMesSpecialCard, "/event/mes/{0}/special/card">
{
};

/*
 * Reads an event's collection photos; the row adds no columns to those of the shared event base.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseEvent.h"

struct DTOEventSmrCollectionphoto : BaseDTOEventCollectionPhoto
{
};

class EventSmrCollectionphotoMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrCollectionphoto, "/event/smr/{0}/collectionphoto">
{
};

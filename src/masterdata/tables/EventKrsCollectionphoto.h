/*
 * Binds the shared event collection photo row to a krs table, one for each event id.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseEvent.h"

struct DTOEventKrsCollectionphoto : BaseDTOEventCollectionPhoto
{
};

class EventKrsCollectionphotoMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsCollectionphoto, "/event/krs/{0}/collectionphoto">
{
};

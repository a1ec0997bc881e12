/*
 * Files each event's photos twice, under the event id as text and as a number, so both kinds of
 * lookup find them.
 */
#include "api/userdata/EventUserCollectionInfo.h"

void EventUserCollectionInfo::Update(const Row<EventUserCollectionPhotoModel>& photos)
{
    AddDataMap(std::to_string(photos->eventId), photos);
    AddMasterIdMap(photos->eventId, photos);
}

void EventUserCollectionInfo::CreateMapData(const Rows<EventUserCollectionPhotoModel>& list)
{
    for (const auto& photos : list)
        Update(photos);
}

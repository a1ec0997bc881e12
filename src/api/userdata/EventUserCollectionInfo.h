/*
 * Keeps one row of collected photos for each event, and takes them as lists or one at a time.
 */
#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/BaseLocalData.h"

/// The photos that the player collected in an event.
struct EventUserCollectionPhotoModel : BaseEventModel
{
    std::string userId;
    std::vector<int> collectionPhotoIds;
    FIELDS(BaseEventModel, userId, collectionPhotoIds)
};

/// By event.
class EventUserCollectionInfo : public BaseLocalData<EventUserCollectionPhotoModel>
{
public:
    using BaseLocalData::Update;
    // This overload would hide those of the base, hence the using line above. The row must not be
    // null.
    void Update(const Row<EventUserCollectionPhotoModel>& photos);

protected:
    void CreateMapData(const Rows<EventUserCollectionPhotoModel>& list) override;
};

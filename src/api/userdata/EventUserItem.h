#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/MergedLocalData.h"

/// How many of an event's item the player holds.
struct EventUserItemModel : BaseEventModel
{
    std::string userId;
    int itemId = 0;
    int number = 0;
    FIELDS(BaseEventModel, userId, itemId, number)
};

class EventUserItem : public MergedLocalData<&EventUserItemModel::eventId, &EventUserItemModel::itemId>
{
public:
    void Update(const Rows<EventUserItemModel>& list);

    /// Null when there is none.
    Row<EventUserItemModel> GetByItemId(int eventId, int itemId) const { return map.Find({eventId, itemId}); }
    int GetNumberByItemId(int eventId, int itemId) const;
};

namespace ServerObverver
{
struct EventUserItem
{
    inline static Event<const Rows<EventUserItemModel>&> UpdateSubject;
};
} // namespace ServerObverver

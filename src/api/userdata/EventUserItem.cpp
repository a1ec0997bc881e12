/*
 * Merges item numbers into the store and then announces them.
 */
#include "api/userdata/EventUserItem.h"

void EventUserItem::Update(const Rows<EventUserItemModel>& list)
{
    if (list.empty())
        return;
    MergedLocalData::Update(list);
    // Comes after the merge, so subscribers find the new numbers in the store. An empty list
    // announces nothing.
    ServerObverver::EventUserItem::UpdateSubject.Publish(list);
}

int EventUserItem::GetNumberByItemId(int eventId, int itemId) const
{
    const auto item = GetByItemId(eventId, itemId);
    return item ? item->number : 0;
}

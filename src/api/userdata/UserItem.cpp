/*
 * Files item records under a user-and-item key and under the item id alone, which the count lookup
 * uses; an item without a record counts as 0.
 */
#include "api/userdata/UserItem.h"

void UserItem::Update(const Rows<UserItemModel>& list, bool clear)
{
    BaseLocalData::Update(list, clear);
    ServerObverver::UserItem::UpdateSubject.Publish(list);
}

void UserItem::CreateMapData(const Rows<UserItemModel>& list)
{
    for (const auto& item : list)
    {
        AddDataMap(Identity(item->userId, item->itemId), item);
        AddMasterIdMap(item->itemId, item);
    }
}

int UserItem::GetNumberByItemId(int itemId) const
{
    const auto item = GetByMasterId(itemId);
    return item ? item->number : 0;
}

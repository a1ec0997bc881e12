/*
 * Stores spare card copies, then tells subscribers of the updated rows.
 */
#include "api/userdata/UserCardStorage.h"

void UserCardStorage::Update(const Rows<UserCardStorageModel>& list, bool clear)
{
    if (list.empty())
        return;
    UpdateMap(list, clear);
    updateSubject.Publish(list);
}

void UserCardStorage::CreateMapData(const Rows<UserCardStorageModel>& list)
{
    for (const auto& card : list)
    {
        AddMasterIdMap(card->cardId, card);
        // The data map takes text keys, so the card id serves there as text.
        AddDataMap(std::to_string(card->cardId), card);
    }
}

#pragma once

#include "api/userdata/BaseLocalData.h"
#include "engine/base/Event.h"

/// Copies of a card beyond the one that is owned.
struct UserCardStorageModel : Record
{
    std::string userId;
    int cardId = 0;
    int number = 0;
    std::string createdAt;
    FIELDS(Record, userId, cardId, number, createdAt)
};

class UserCardStorage : public BaseLocalData<UserCardStorageModel>
{
public:
    Event<const Rows<UserCardStorageModel>&> updateSubject;

    /// An empty list changes nothing, even when it is the complete one.
    void Update(const Rows<UserCardStorageModel>& list, bool clear) override;
    void UpdateMap(const Rows<UserCardStorageModel>& list, bool clear) { BaseLocalData::Update(list, clear); }

protected:
    void CreateMapData(const Rows<UserCardStorageModel>& list) override;
};

#pragma once

#include "api/userdata/BaseLocalData.h"

/// How many of an item the player holds.
struct UserItemModel : Record
{
    std::string userId;
    int itemId = 0;
    int number = 0;
    FIELDS(Record, userId, itemId, number)
};

class UserItem : public BaseLocalData<UserItemModel>
{
public:
    /// Tells of every update, also of one without items: it follows each answer of the server.
    void Update(const Rows<UserItemModel>& list, bool clear) override;

    int GetNumberByItemId(int itemId) const;

protected:
    void CreateMapData(const Rows<UserItemModel>& list) override;
};

namespace ServerObverver
{
struct UserItem
{
    inline static Event<const Rows<UserItemModel>&> UpdateSubject;
};
} // namespace ServerObverver

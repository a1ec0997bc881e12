#pragma once

#include "api/userdata/MergedLocalData.h"

/// An accessory that the player owns.
struct UserAccessoryModel : Record
{
    std::string userId;
    std::string userAccessoryId; // its own id
    int accessoryId = 0;
    int level = 0;
    int experience = 0;
    std::string createdAt;
    FIELDS(Record, userId, userAccessoryId, accessoryId, level, experience, createdAt)
};

/// A kind of accessory at a level, whoever owns it.
struct AccessoriesModel : Record
{
    int accessoryId = 0;
    int level = 0;
    FIELDS(Record, accessoryId, level)
};

class UserAccessory : public MergedLocalData<&UserAccessoryModel::userAccessoryId>
{
public:
    using MergedLocalData::Update;
    void Update(const Rows<UserAccessoryModel>& list, bool clear = false);

    void RemoveByUserIds(const std::vector<std::string>& ids) { map.Remove(ids); }

    /// Null when there is none.
    Row<UserAccessoryModel> GetByUserAccessoryId(std::string_view id) const { return map.Find(id); }
    int GetNumberByMasterId(int accessoryId) const;
};

namespace ServerObverver
{
struct UserAccessory
{
    inline static Event<const Rows<UserAccessoryModel>&> UpdateSubject;
};
} // namespace ServerObverver

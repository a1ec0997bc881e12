#include "api/userdata/UserAccessory.h"

#include "api/localsave/LocalSaveAccessory.h"

// An empty list changes nothing, even with clear set. The rows are stored first, so that
// subscribers who look into the store find them there; they are handed only the rows of this
// update.
void UserAccessory::Update(const Rows<UserAccessoryModel>& list, bool clear)
{
    if (list.empty())
        return;
    MergedLocalData::Update(list, clear);
    LocalSaveAccessory::Instance().CheckNewBadge(list);
    ServerObverver::UserAccessory::UpdateSubject.Publish(list);
}

int UserAccessory::GetNumberByMasterId(int accessoryId) const
{
    // Goes through all owned accessories on each call.
    return static_cast<int>(std::ranges::count(All(), accessoryId, [](const auto& one) { return one->accessoryId; }));
}

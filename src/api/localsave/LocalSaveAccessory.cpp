/*
 * Stores the two accessory filters and the ids of new accessories already looked at. CheckNewBadge
 * later drops the ids of accessories that were not created today.
 */
#include "api/localsave/LocalSaveAccessory.h"

#include "api/localsave/Entries.h"
#include "api/userdata/UserAccessory.h"
#include "masterdata/DateUtil.h"

void LocalSaveAccessory::RecordFilterDataOnList(FilterData data)
{
    FilterDataOnList = std::move(data);
    Save();
}

void LocalSaveAccessory::RecordFilterDataOnSale(FilterData data)
{
    FilterDataOnSale = std::move(data);
    Save();
}

void LocalSaveAccessory::SaveNewBadge(const std::string& userAccessoryId)
{
    if (Entries::AddOnce(NewBadge, userAccessoryId))
        Save();
}

void LocalSaveAccessory::CheckNewBadge(const Rows<UserAccessoryModel>& models)
{
    std::size_t old = 0;
    // Ids whose accessory is not among the models stay in the list.
    for (const auto& accessory : models)
        if (!DateUtil::IsSameDay(accessory->createdAt))
            old += std::erase(NewBadge, accessory->userAccessoryId);
    // std::erase returns how many entries it removed, so a pass that drops nothing does not save.
    if (old > 0)
        Save();
}

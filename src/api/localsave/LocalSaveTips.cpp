/*
 * Tracks tips in three lists: pages whose tips are still to come, categories that were shown, and
 * categories read in each event. The waiting pages are added together and taken away one by one,
 * while the other two lists only grow here.
 */
#include "api/localsave/LocalSaveTips.h"

#include "api/localsave/Entries.h"

void LocalSaveTips::SetForceDisplayAll()
{
    using enum SceneIdList;
    // The ids are stored as numbers, so changing an enum value would cut off entries that are
    // already saved.
    for (const SceneIdList scene : {Storage, Accessory, CardDetail, MemberLove, LoveBattle, Material})
        Entries::AddOnce(forceDisplayIds, static_cast<int>(scene));
    Save();
}

void LocalSaveTips::RemoveForceDisplayId(SceneIdList sceneId)
{
    // std::erase returns how many it removed, so a page that was not waiting causes no save.
    if (std::erase(forceDisplayIds, static_cast<int>(sceneId)) > 0)
        Save();
}

bool LocalSaveTips::IsForceDisplay(SceneIdList sceneId) const
{
    return Entries::Contains(forceDisplayIds, static_cast<int>(sceneId));
}

bool LocalSaveTips::IsTipsShowed(int categoryId) const
{
    return Entries::Contains(showedTipsCategoryIds, categoryId);
}

void LocalSaveTips::SetTipsShowed(int categoryId)
{
    if (Entries::AddOnce(showedTipsCategoryIds, categoryId))
        Save();
}

bool LocalSaveTips::IsEventCategoryRead(int eventId, int categoryId) const
{
    const EventTips* tips = Entries::Find(eventTips, &EventTips::eventId, eventId);
    // An event without an entry has no category read yet.
    return tips && Entries::Contains(tips->readTipsCategoryIds, categoryId);
}

void LocalSaveTips::SetEventTipsRead(int eventId, int categoryId)
{
    Entries::FindOrAdd(eventTips, &EventTips::eventId, eventId).readTipsCategoryIds.push_back(categoryId);
    Save();
}

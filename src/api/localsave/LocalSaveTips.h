#pragma once

#include "core/corelib/LocalSaveSingleton.h"

/// The first-visit tips that were shown, and those that still have to be.
struct LocalSaveTips : LocalSaveSingleton<LocalSaveTips>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveTips";

    /// The pages that have tips.
    MEMBER_ENUM(SceneIdList, int, CardDetail = 20220, Storage = 20213, Accessory = 20214, MemberLove = 30100,
                LoveBattle = 30121, Material = 70100)
    MEMBER_ENUM(TipsConditionType, int, NONE = 0, BRANCH = 1)

    struct EventTips : Record
    {
        int eventId = 0;
        std::vector<int> readTipsCategoryIds;
        FIELDS(Record, eventId, readTipsCategoryIds)
    };

    std::vector<EventTips> eventTips;
    std::vector<int> forceDisplayIds; // pages whose tips are still to be shown
    std::vector<int> showedTipsCategoryIds;
    FIELDS(Record, eventTips, forceDisplayIds, showedTipsCategoryIds)

    /// For a new player.
    void SetForceDisplayAll();
    void RemoveForceDisplayId(SceneIdList sceneId);
    bool IsForceDisplay(SceneIdList sceneId) const;

    bool IsTipsShowed(int categoryId) const;
    void SetTipsShowed(int categoryId);

    bool IsEventCategoryRead(int eventId, int categoryId) const;
    void SetEventTipsRead(int eventId, int categoryId);
};

#pragma once

#include "api/userdata/Row.h"
#include "core/corelib/LocalSaveSingleton.h"

struct UserAccessoryModel;

/// The filters of the accessory lists, and new accessories that the player has already looked at.
struct LocalSaveAccessory : LocalSaveSingleton<LocalSaveAccessory>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveAccessory";

    struct FilterData : Record
    {
        bool IsKeep = false; // the filter stays on
        std::vector<int> SelectedRarityIds;
        std::vector<int> SlectedEquipmentIds;
        FIELDS(Record, IsKeep, SelectedRarityIds, SlectedEquipmentIds)

        void Clear() { *this = {}; }
        bool CheckFilterOn() const { return !SelectedRarityIds.empty() || !SlectedEquipmentIds.empty(); }
    };

    FilterData FilterDataOnList;
    FilterData FilterDataOnSale;
    std::vector<std::string> NewBadge; // ids of the player's accessories
    FIELDS(Record, FilterDataOnList, FilterDataOnSale, NewBadge)

    void RecordFilterDataOnList(FilterData data);
    void RecordFilterDataOnSale(FilterData data);
    void SaveNewBadge(const std::string& userAccessoryId);
    /// Forgets the accessories that are no longer new.
    void CheckNewBadge(const Rows<UserAccessoryModel>& models);
};

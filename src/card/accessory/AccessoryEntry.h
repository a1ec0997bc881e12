#pragma once

#include "api/localsave/LocalSaveAccessory.h"
#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "core/util/YarboEnum.h"

/// An accessory of the player's in a list.
struct AccessoryEntry
{
    struct View
    {
        LocalSaveAccessory::FilterData filter = {};
        AccessorySortType sortType = AccessorySortType::Rarity;
        OrderBy orderBy = OrderBy::DESC;
        int cardId = 0; // that is being dressed: what it wears comes first, whatever the filter says
    };

    /// Of all that he has.
    static std::vector<AccessoryEntry> SortAndFilter(const View& view);

    const std::string& Id() const { return accessory->userAccessoryId; }
    /// For its first day, until it was seen.
    bool IsNew() const;
    void MarkSeen() const;

    Row<UserAccessoryModel> accessory;
    int rarity = 0;
    Row<UserCardModel> wearer = {};       // null when no card wears it
    std::optional<int> sortedStatus = {}; // where the list is sorted by a status
    bool isRemove = false;                // the card that is being dressed wears it
    bool isSelected = false;
    int selectedNum = 0; // its place among several that are picked
};

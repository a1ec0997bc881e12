#pragma once

#include "api/localsave/LocalSaveAccessory.h"
#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "core/util/YarboEnum.h"
#include "engine/base/Node.h"

class BaseText;
class GridView;

/// An accessory of the player's in a list.
struct AccessoryEntry
{
    UserAccessoryModel accessory;
    int rarity = 0;
    AccessorySortType sortType = AccessorySortType::Rarity;
    bool isRemove = false; // the card that is being dressed wears it
    bool isSelected = false;
    int selectedNum = 0; // its place among several that are picked

    /// Null when no card wears it.
    Row<UserCardModel> Wearer() const;
    /// The status that it is sorted by; 0 for the other keys.
    int SortedStatus() const;
};

/// The player's accessories in a grid with filter, sort key and order: ui/accessory_list.
class AccessoryList final : public Component
{
public:
    std::function<void(AccessoryEntry)> onClick;
    /// After the list was built anew.
    std::function<void()> onUpdate;

    /// What the card wears comes first, whatever the filter says.
    void Initialize(bool isForSale, int cardId = 0);
    void UpdateList(bool toTop = true);
    const std::vector<AccessoryEntry>& Shown() const;
    void Select(const std::vector<std::string>& ids);
    void JumpTo(int index);

    Task<> OnClickFilter();
    Task<> OnClickSort();
    void OnClickOrder();

    FIELDS(Component, _gridView, _filterText, _sortText, _orderText)

private:
    Ptr<GridView> _gridView;
    Ptr<BaseText> _filterText;
    Ptr<BaseText> _sortText;
    Ptr<BaseText> _orderText;
    LocalSaveAccessory::FilterData _filterData;
    AccessorySortType _sortType = AccessorySortType::Rarity;
    bool _isAscending = false;
    bool _isForSale = false;
    int _cardId = 0;
};

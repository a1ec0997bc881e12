#pragma once

#include "card/accessory/AccessoryEntry.h"
#include "engine/base/Node.h"

class BaseText;
class GridView;

/// The player's accessories in a grid with filter, sort key and order: ui/accessory_list.
class AccessoryList final : public Component
{
public:
    std::function<void(AccessoryEntry)> onClick;
    /// After the list was built anew.
    std::function<void()> onUpdate;
    /// Before it is built anew for another filter.
    std::function<void()> onFilter;

    /// What the card wears comes first, whatever the filter says.
    void Initialize(bool isForSale, int cardId = 0);
    void UpdateList(bool toTop = true);
    /// Without the filter. The one that is kept for the next visit stays.
    void ShowAll();
    const std::vector<AccessoryEntry>& Shown() const;
    void Select(const std::vector<std::string>& ids);
    /// Null when it is not shown.
    const AccessoryEntry* Find(const std::string& id) const;
    void JumpTo(const std::string& id);
    /// No card wears it any more; it keeps its place.
    void ShowTakenOff(const std::string& id);

    Task<> OnClickFilter();
    Task<> OnClickSort();
    void OnClickOrder();

    FIELDS(Component, _gridView, _filterText, _sortText, _orderText)

private:
    void ShowFilterState();

    Ptr<GridView> _gridView;
    Ptr<BaseText> _filterText;
    Ptr<BaseText> _sortText;
    Ptr<BaseText> _orderText;
    AccessoryEntry::View _view;
    bool _isForSale = false;
};

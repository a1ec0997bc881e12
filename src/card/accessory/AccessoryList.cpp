/*
 * Shows the player's accessories in a grid and lets him filter, sort and turn them round. All
 * these choices live in _view: the click handlers change it and call UpdateList, which builds the
 * entries anew from the stores. Select and ShowTakenOff instead alter the entries that the grid
 * holds and redraw them, so their marks last until the next UpdateList. Initialize comes first,
 * and the owner sets onClick before the player can tap.
 */
#include "card/accessory/AccessoryList.h"

#include "api/localsave/Entries.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/button/BaseButton.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/list/GridView.h"
#include "controls/list/ListCell.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/tables/Message.h"
#include "shell/Ask.h"
#include "shell/popup/BasePopup.h"

class AccessoryCell final : public ListCell<AccessoryEntry>
{
public:
    Ptr<IconUnitComponent> _icon;
    Ptr<Node> _equipmentObj;
    Ptr<Node> _removeObj;
    Ptr<Node> _selectFrame;
    Ptr<BaseText> _selectNumText;
    Ptr<BadgeUnit> _badgeUnit;
    FIELDS(ListCell, _icon, _equipmentObj, _removeObj, _selectFrame, _selectNumText, _badgeUnit)

protected:
    void UpdateContent(const AccessoryEntry& entry) override
    {
        const UserAccessoryModel& own = *entry.accessory;
        _icon->SetAccessory(own.accessoryId, own.level, own.userAccessoryId);
        _icon->ShowLevelText(false);
        // The value by which the list is sorted takes the place of the level, which is shown when
        // no status is the sort key.
        _icon->SetStatusValue(entry.sortedStatus ? std::to_string(*entry.sortedStatus)
                                                 : Message(Msg::COMMON_LABEL_LEVEL, own.level));
        // Worn by another card and worn by the card being dressed have separate marks, of which at
        // most one is on.
        _equipmentObj->SetActive(entry.wearer && !entry.isRemove);
        _removeObj->SetActive(entry.isRemove);
        _selectFrame->SetActive(entry.isSelected);
        // The parent is switched, so that whatever surrounds the number goes with it.
        _selectNumText->GetNode().Parent()->SetActive(entry.selectedNum > 0);
        _selectNumText->SetText(entry.selectedNum);

        _badgeUnit->SetActive(entry.IsNew());
        // The entry is fetched at the time of the tap; the reference passed to UpdateContent is
        // not kept.
        _icon->onLongTap = [this]
        {
            GetItem().MarkSeen();
            _badgeUnit->SetActive(false);
        };
        _icon->onClick = [this]
        {
            // A tap also counts as having seen the accessory, so it clears the badge before the
            // click is passed on.
            _icon->onLongTap();
            OnClickCell();
        };
    }
};
COMPONENT(AccessoryCell)

class AccessoryFilterPopup final : public BasePopup
{
public:
    static inline const LayoutOf<AccessoryFilterPopup> LAYOUT{LayoutPopupName::ACCESSORY_FILTER_POPUP};

    std::vector<Ptr<BaseButton>> _rarities;  // from rarity 1 on
    std::vector<Ptr<BaseButton>> _equipment; // not worn, worn
    Ptr<BaseButton> _keep;
    FIELDS(BasePopup, _rarities, _equipment, _keep)

    void SetData(const LocalSaveAccessory::FilterData& filter)
    {
        _keep->SetOnOff(filter.IsKeep);
        // Button 0 stands for rarity 1, hence the + 1; the equipment buttons below count from 0.
        // GetAnswer passes the same offsets to Ticked.
        for (int i = 0; i < std::ssize(_rarities); i++)
            _rarities[i]->SetOnOff(Entries::Contains(filter.SelectedRarityIds, i + 1));
        for (int i = 0; i < std::ssize(_equipment); i++)
            _equipment[i]->SetOnOff(Entries::Contains(filter.SlectedEquipmentIds, i));
    }

    LocalSaveAccessory::FilterData GetAnswer() const
    {
        return {.IsKeep = _keep->IsOn(),
                .SelectedRarityIds = Ticked(_rarities, 1),
                .SlectedEquipmentIds = Ticked(_equipment, 0)};
    }

    // Changes the buttons alone; the list keeps its filter until the popup's answer is taken.
    void OnClickReset() { SetData({}); }

private:
    static std::vector<int> Ticked(const std::vector<Ptr<BaseButton>>& boxes, int firstId)
    {
        std::vector<int> ids;
        // With firstId 1 and the first and third button on, the result is 1, 3. With none on it is
        // empty, which the filter reads as no limit.
        for (int i = 0; i < std::ssize(boxes); i++)
            if (boxes[i]->IsOn())
                ids.push_back(firstId + i);
        return ids;
    }
};
COMPONENT(AccessoryFilterPopup, OnClickReset)

class AccessorySortPopup final : public BasePopup
{
public:
    static inline const LayoutOf<AccessorySortPopup> LAYOUT{LayoutPopupName::ACCESSORY_SORT_POPUP};

    std::vector<Ptr<BaseButton>> _keys; // in the order of the sort types
    FIELDS(BasePopup, _keys)

    void SetData(AccessorySortType sortType) { OnClickKey(static_cast<int>(sortType)); }
    AccessorySortType GetAnswer() const { return _sortType; }

    void OnClickKey(int key)
    {
        _sortType = static_cast<AccessorySortType>(key);
        for (int i = 0; i < std::ssize(_keys); i++)
            _keys[i]->SetOnOff(i == key);
    }

private:
    AccessorySortType _sortType{};
};
COMPONENT(AccessorySortPopup, OnClickKey)
COMPONENT(AccessoryList, OnClickFilter, OnClickSort, OnClickOrder)

void AccessoryList::Initialize(bool isForSale, int cardId)
{
    _isForSale = isForSale;
    _view.cardId = cardId;
    const auto& saved = LocalSaveAccessory::Instance();
    // Sale and normal list have a saved filter each. It is taken up only if the player ticked to
    // keep it; otherwise the view's filter stays as it is.
    if (const auto& filter = isForSale ? saved.FilterDataOnSale : saved.FilterDataOnList; filter.IsKeep)
        _view.filter = filter;
    _gridView->OnItemClicked<AccessoryEntry>([this](AccessoryEntry entry) { onClick(std::move(entry)); });
}

void AccessoryList::UpdateList(bool toTop)
{
    _gridView->SetItems(AccessoryEntry::SortAndFilter(_view), toTop);
    ShowFilterState();
    _sortText->SetText(AccessoryUtil::GetSortName(_view.sortType));
    _orderText->SetText(_view.orderBy == OrderBy::ASC ? Message(Msg::COMMON_LABEL_ASCENDING)
                                                      : Message(Msg::COMMON_LABEL_DESCENDING));
    // Called last, so that the owner finds the new entries in Shown.
    if (onUpdate)
        onUpdate();
}

void AccessoryList::ShowAll()
{
    // The saved filter is not touched, so a kept one returns with the next Initialize.
    _view.filter = {};
    UpdateList(true);
}

void AccessoryList::ShowFilterState()
{
    using enum BaseText::FontColorType;
    const bool isOn = _view.filter.CheckFilterOn();
    // A list for dressing a card has its own wording and colours for the filter's state.
    if (_view.cardId != 0)
    {
        _filterText->SetText(isOn ? Message(Msg::COMMON_LABEL_REFINE_ON) : Message(Msg::COMMON_LABEL_REFINE_OFF));
        _filterText->SetFontColor(isOn ? red1 : black1);
        return;
    }
    _filterText->SetText(isOn ? Message(Msg::COMMON_LABEL_ON) : Message(Msg::COMMON_LABEL_OFF));
    _filterText->SetFontColor(isOn ? red2 : green1);
}

const std::vector<AccessoryEntry>& AccessoryList::Shown() const
{
    return _gridView->ItemList<AccessoryEntry>();
}

void AccessoryList::Select(const std::vector<std::string>& ids)
{
    for (AccessoryEntry& entry : _gridView->ItemList<AccessoryEntry>())
    {
        const auto found = std::ranges::find(ids, entry.Id());
        entry.isSelected = found != ids.end();
        // The number is the place in `ids`, from 1 on: the second id gets 2. Outside a sale it is
        // 0, which hides the number while the frame still shows.
        entry.selectedNum = entry.isSelected && _isForSale ? static_cast<int>(found - ids.begin()) + 1 : 0;
    }
    _gridView->RefreshView();
}

const AccessoryEntry* AccessoryList::Find(const std::string& id) const
{
    // The result points into the grid's own items, so it must not be kept beyond the next
    // UpdateList.
    const auto found = std::ranges::find(Shown(), id, &AccessoryEntry::Id);
    return found == Shown().end() ? nullptr : &*found;
}

void AccessoryList::JumpTo(const std::string& id)
{
    // An accessory that the filter hides is not found, and the grid then stays where it is.
    if (const AccessoryEntry* entry = Find(id))
        _gridView->JumpTo(static_cast<int>(entry - Shown().data()), ListAlignment::Upper);
}

void AccessoryList::ShowTakenOff(const std::string& id)
{
    for (AccessoryEntry& entry : _gridView->ItemList<AccessoryEntry>())
        if (entry.Id() == id)
        {
            // Both fields must go together, or the cell would show the accessory as worn by
            // another card. The entry keeps its place at the front until the list is built again.
            entry.wearer = nullptr;
            entry.isRemove = false;
        }
    _gridView->RefreshView();
}

Task<> AccessoryList::OnClickFilter()
{
    const auto filter = co_await Ask<AccessoryFilterPopup>(_view.filter);
    // No answer means that the popup was left without confirming; view and save stay as they are.
    if (!filter)
        co_return;
    _view.filter = *filter;
    if (onFilter)
        onFilter();
    UpdateList();
    auto& saved = LocalSaveAccessory::Instance();
    // Saved even when the keep button is off, so that Initialize finds it off next time and no
    // longer restores an older filter.
    _isForSale ? saved.RecordFilterDataOnSale(*filter) : saved.RecordFilterDataOnList(*filter);
}

Task<> AccessoryList::OnClickSort()
{
    if (const auto sortType = co_await Ask<AccessorySortPopup>(_view.sortType))
    {
        // Unlike the filter, sort type and order are not saved here; they last as long as the
        // view.
        _view.sortType = *sortType;
        UpdateList();
    }
}

void AccessoryList::OnClickOrder()
{
    _view.orderBy = _view.orderBy == OrderBy::ASC ? OrderBy::DESC : OrderBy::ASC;
    UpdateList();
}

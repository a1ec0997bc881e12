#include "card/accessory/AccessoryList.h"

#include "api/localsave/Entries.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/button/BaseButton.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/list/GridView.h"
#include "controls/list/ListCell.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Accessory.h"
#include "masterdata/tables/Message.h"
#include "shell/Ask.h"
#include "shell/popup/BasePopup.h"

Row<UserCardModel> AccessoryEntry::Wearer() const
{
    for (const auto& card : Store<UserCard>().All())
        if (Entries::Contains(card->userAccessoryIds, accessory.userAccessoryId))
            return card;
    return nullptr;
}

int AccessoryEntry::SortedStatus() const
{
    using enum AccessorySortType;
    const auto status = AccessoryUtil::GetStatus(&accessory);
    return sortType == Hp ? status.hp : sortType == Attack ? status.attack : sortType == Defense ? status.defense : 0;
}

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
        const UserAccessoryModel& own = entry.accessory;
        _icon
            ->SetData({.rewardType = Constants::RewardType::ACCESSORY,
                       .masterId = own.accessoryId,
                       .level = own.level,
                       .userAccessoryId = own.userAccessoryId})
            .Forget();
        _icon->ShowLevelText(false);
        _icon->SetStatusValue(entry.sortType >= AccessorySortType::Hp ? std::to_string(entry.SortedStatus())
                                                                      : Message(Msg::COMMON_LABEL_LEVEL, own.level));
        _equipmentObj->SetActive(entry.Wearer() && !entry.isRemove);
        _removeObj->SetActive(entry.isRemove);
        _selectFrame->SetActive(entry.isSelected);
        _selectNumText->GetNode().Parent()->SetActive(entry.selectedNum > 0);
        _selectNumText->SetText(entry.selectedNum);

        const bool isNew = DateUtil::CheckDayDiff(DateUtil::StringToDateTime(own.createdAt)) < 1 &&
                           !Entries::Contains(LocalSaveAccessory::Instance().NewBadge, own.userAccessoryId);
        _badgeUnit->SetActive(isNew);
        _icon->onLongTap = [this, isNew, id = own.userAccessoryId]
        {
            const LocalSaveFile::BestEffort onlyAMark;
            if (isNew)
                LocalSaveAccessory::Instance().SaveNewBadge(id);
            _badgeUnit->SetActive(false);
        };
        _icon->onClick = [this]
        {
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

    void OnClickReset() { SetData({}); }

private:
    static std::vector<int> Ticked(const std::vector<Ptr<BaseButton>>& boxes, int firstId)
    {
        std::vector<int> ids;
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
    _cardId = cardId;
    const auto& saved = LocalSaveAccessory::Instance();
    if (const auto& filter = isForSale ? saved.FilterDataOnSale : saved.FilterDataOnList; filter.IsKeep)
        _filterData = filter;
    _gridView->OnItemClicked<AccessoryEntry>([this](AccessoryEntry entry) { onClick(std::move(entry)); });
}

void AccessoryList::UpdateList(bool toTop)
{
    const auto allows = [](const std::vector<int>& ids, int id) { return ids.empty() || Entries::Contains(ids, id); };
    std::vector<AccessoryEntry> entries;
    for (const auto& own : Store<UserAccessory>().All())
    {
        AccessoryEntry entry{*own, Master<AccessoryMasterAccessor>().Require(own->accessoryId).rarity, _sortType};
        const auto wearer = entry.Wearer();
        entry.isRemove = wearer && wearer->cardId == _cardId;
        if (entry.isRemove || (allows(_filterData.SelectedRarityIds, entry.rarity) &&
                               allows(_filterData.SlectedEquipmentIds, wearer ? 1 : 0)))
            entries.push_back(std::move(entry));
    }
    std::ranges::stable_sort(entries, std::greater{},
                             [this](const AccessoryEntry& entry)
                             {
                                 const UserAccessoryModel& own = entry.accessory;
                                 return std::tuple(_sortType == AccessorySortType::Get ? std::string_view(own.createdAt)
                                                                                       : std::string_view(),
                                                   _sortType == AccessorySortType::Level ? own.level
                                                                                         : entry.SortedStatus(),
                                                   entry.rarity, own.level, -own.accessoryId);
                             });
    if (_isAscending)
        std::ranges::reverse(entries);
    std::ranges::stable_partition(entries, &AccessoryEntry::isRemove);
    _gridView->SetItems(std::move(entries), toTop);

    _filterText->SetText(_filterData.CheckFilterOn() ? Message(Msg::COMMON_LABEL_REFINE_ON)
                                                     : Message(Msg::COMMON_LABEL_REFINE_OFF));
    _sortText->SetText(AccessoryUtil::GetSortName(_sortType));
    _orderText->SetText(_isAscending ? Message(Msg::COMMON_LABEL_ASCENDING) : Message(Msg::COMMON_LABEL_DESCENDING));
    if (onUpdate)
        onUpdate();
}

const std::vector<AccessoryEntry>& AccessoryList::Shown() const
{
    return _gridView->ItemList<AccessoryEntry>();
}

void AccessoryList::Select(const std::vector<std::string>& ids)
{
    for (AccessoryEntry& entry : _gridView->ItemList<AccessoryEntry>())
    {
        const auto found = std::ranges::find(ids, entry.accessory.userAccessoryId);
        entry.isSelected = found != ids.end();
        entry.selectedNum = entry.isSelected && _isForSale ? static_cast<int>(found - ids.begin()) + 1 : 0;
    }
    _gridView->RefreshView();
}

void AccessoryList::JumpTo(int index)
{
    _gridView->JumpTo(index);
}

Task<> AccessoryList::OnClickFilter()
{
    const auto filter = co_await Ask<AccessoryFilterPopup>(_filterData);
    if (!filter)
        co_return;
    _filterData = *filter;
    UpdateList();
    auto& saved = LocalSaveAccessory::Instance();
    _isForSale ? saved.RecordFilterDataOnSale(*filter) : saved.RecordFilterDataOnList(*filter);
}

Task<> AccessoryList::OnClickSort()
{
    if (const auto sortType = co_await Ask<AccessorySortPopup>(_sortType))
    {
        _sortType = *sortType;
        UpdateList();
    }
}

void AccessoryList::OnClickOrder()
{
    _isAscending = !_isAscending;
    UpdateList();
}

#include "card/raise/BaseLevelUpPopup.h"

#include "api/userdata/UserItem.h"
#include "card/raise/BaseLevelUpPopBar.h"
#include "controls/button/BaseTextButton.h"
#include "controls/gauge/CommonGauge.h"
#include "controls/gauge/CommonIntPlusMinusUnit.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "masterdata/tables/Item.h"
#include "masterdata/tables/Message.h"

/// An experience item, and how many of it are chosen.
class LevelUpItemUnit final : public Component
{
public:
    Ptr<IconUnitComponent> _iconUnit;
    Ptr<CommonIntPlusMinusUnit> _plusMinusUnit;
    Ptr<BaseText> _itemNameText;
    Ptr<BaseText> _countText;
    Ptr<BaseText> _hasNumText;
    Ptr<BaseTextButton> _maxButton;
    FIELDS(Component, _iconUnit, _plusMinusUnit, _itemNameText, _countText, _hasNumText, _maxButton)

    void Initialize(const DTOItem& item, std::function<void(int count)> onValueChanged)
    {
        _itemNameText->SetText(item.name);
        _iconUnit->SetData(Constants::RewardType::ITEM, item.id).Forget();
        Keep(_plusMinusUnit->ReactiveValue().Subscribe(
            [this, onValueChanged](int count)
            {
                if (count != _shownCount)
                    onValueChanged(count);
            }));
    }

    void RefreshUi(const RaiseRules::ExpItem& item, int limit)
    {
        _shownCount = item.count;
        _plusMinusUnit->SetMaxValue(limit);
        _plusMinusUnit->SetValue(item.count);
        _countText->SetText(item.count);
        _hasNumText->SetText(item.held - item.count);
        _maxButton->SetEnable(item.count < limit);
    }

    void OnClickMax() { _plusMinusUnit->Max(); }

private:
    int _shownCount = 0;
};
COMPONENT(LevelUpItemUnit, OnClickMax)
COMPONENT(BaseLevelUpPopup, OnClickReset)

void BaseLevelUpPopup::Refresh()
{
    _subject = GetSubject();
    std::erase_if(_subject.items, [](const DTOItem* item) { return item->effect <= 0; });
    for (const auto& row : std::exchange(_rows, {}))
        row->GetNode().Destroy();
    _choice.clear();
    for (const DTOItem* item : _subject.items)
    {
        const int index = static_cast<int>(_rows.size());
        _choice.push_back({item->effect, Store<UserItem>().GetNumberByItemId(item->id)});
        _rows.push_back(_itemUnitLayout->Instantiate(*_itemUnitParent).Get<LevelUpItemUnit>());
        _rows.back()->Initialize(*item, [this, index](int count) { OnValueChanged(index, count); });
    }
    _currentLevelText->SetText(_subject.progress.level);
    _maxLevelText->SetText(fmt::format("/{}", _subject.progress.maxLevel));
    UpdateUI();
}

void BaseLevelUpPopup::OnValueChanged(int index, int count)
{
    _choice.at(index).count = count;
    Trim(_choice, index, _subject.maxNeedExp);
    UpdateUI();
}

void BaseLevelUpPopup::OnClickReset()
{
    for (auto& item : _choice)
        item.count = 0;
    UpdateUI();
}

void BaseLevelUpPopup::UpdateUI()
{
    const int gain = RaiseRules::Gain(_choice, _subject.maxNeedExp);
    const int rest = _subject.maxNeedExp - gain;
    for (std::size_t i = 0; i < _rows.size(); i++)
        _rows[i]->RefreshUi(_choice[i], RaiseRules::Limit(_choice[i], rest));

    const auto fill = [](const LevelProgress& at)
    { return static_cast<float>(at.exp) / static_cast<float>(at.needExp); };
    const LevelProgress after = ProgressAt(_subject.experience + gain);
    _nextLevelText->SetText(after.level);
    _maxObj->SetActive(rest == 0);
    _nextLevelExpText->SetText(Message(Msg::ACCESSORY_NEXT_LEVEL_EXP, rest == 0 ? 0 : after.needExp - after.exp));
    _levelExpGauge->SetInnerValue(rest == 0 ? 1 : fill(after));
    _levelExpGauge->SetValue(rest == 0 ? 1 : after.level > _subject.progress.level ? 0 : fill(_subject.progress));
    SetPositiveButtonEnable(gain > 0);
}

Task<> BaseLevelUpPopup::OnClickPositive()
{
    std::vector<ConsumeItemModel> items;
    for (std::size_t i = 0; i < _choice.size(); i++)
        if (_choice[i].count > 0)
            items.push_back({.itemId = _subject.items[i]->id, .quantity = _choice[i].count});
    const auto gauge = [this]
    {
        const LevelProgress& now = _subject.progress;
        return BaseGaugeData{now.exp, now.needExp, now.level, now.maxLevel};
    };
    const BaseGaugeData before = gauge();
    if (!co_await Post(std::move(items)))
        co_return;
    Refresh();
    const BaseGaugeData after = gauge();
    co_await BaseLevelUpPopBar::Play(before, after);
    if (after.Level > before.Level)
        co_await ShowResult();
    if (after.Level == after.MaxLevel)
        Close(true);
}

Task<> BaseLevelUpPopup::OnClickPositiveDisabled()
{
    co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::COMMON_TXT_NOT_ENOUGH_ITEMS));
}

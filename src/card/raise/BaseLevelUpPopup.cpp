/*
 * Lets the player pick experience items from a list of rows and previews the level they would
 * bring. _choice holds the picks and does the sums: a row reports a new count to it, and UpdateUI
 * then writes its state back to the rows, texts, gauge and button. A confirmed choice goes through
 * Post, and when that succeeds Refresh starts over from NewChoice. Whatever a derived popup reads
 * in NewChoice must therefore be set before it calls Refresh.
 */
#include "card/raise/BaseLevelUpPopup.h"

#include "controls/button/BaseTextButton.h"
#include "controls/gauge/CommonGauge.h"
#include "controls/gauge/CommonIntPlusMinusUnit.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "masterdata/tables/Item.h"
#include "masterdata/tables/Message.h"
#include "shell/tooltip/YarboTooltipManager.h"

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
        Keep(_plusMinusUnit->ReactiveValue().SubscribeToChanges(
            [this, onValueChanged](int count)
            {
                if (!_isRefreshing)
                    onValueChanged(count);
            }));
    }

    void RefreshUi(const LevelUpChoice::Item& item, int limit)
    {
        // Either setter can change the reactive value. Without the flag, that change would come
        // back through onValueChanged and start UpdateUI again from within itself.
        _isRefreshing = true;
        _plusMinusUnit->SetMaxValue(limit);
        _plusMinusUnit->SetValue(item.count);
        _isRefreshing = false;
        _countText->SetText(item.count);
        _hasNumText->SetText(item.held - item.count);
        _maxButton->SetEnable(item.count < limit);
    }

    void OnClickMax() { _plusMinusUnit->Max(); }

private:
    bool _isRefreshing = false; // a lower limit may move the count, which is no choice of the player's
};
COMPONENT(LevelUpItemUnit, OnClickMax)
COMPONENT(BaseLevelUpPopup, OnClickReset, OnClickRecommend)

void BaseLevelUpPopup::Refresh()
{
    _choice = NewChoice();
    // Emptying _rows first lets the indices captured below start at 0, in step with
    // _choice.Items().
    for (const auto& row : std::exchange(_rows, {}))
        row->GetNode().Destroy();
    for (const LevelUpChoice::Item& item : _choice.Items())
    {
        const auto onValueChanged = [this, index = static_cast<int>(_rows.size())](int count)
        {
            _choice.SetCount(index, count);
            UpdateUI();
        };
        _rows.push_back(_itemUnitLayout->Instantiate(*_itemUnitParent).Get<LevelUpItemUnit>());
        _rows.back()->Initialize(*item.row, onValueChanged);
    }
    _currentLevelText->SetText(_choice.Before().level);
    _maxLevelText->SetText(fmt::format("/{}", _choice.Before().maxLevel));
    UpdateUI();
}

void BaseLevelUpPopup::OnClickReset()
{
    _choice.Reset();
    UpdateUI();
}

void BaseLevelUpPopup::OnClickRecommend()
{
    _choice.Recommend();
    UpdateUI();
}

void BaseLevelUpPopup::UpdateUI()
{
    // A new count in one row can shift the limits and counts of others, so the rows are rewritten
    // together.
    for (int i = 0; i < std::ssize(_rows); i++)
        _rows[i]->RefreshUi(_choice.Items()[i], _choice.Limit(i));

    // The casts matter: integer division would give 0 for any level that is only partly filled.
    const auto fill = [](const LevelProgress& at)
    { return static_cast<float>(at.exp) / static_cast<float>(at.needExp); };
    const LevelProgress before = _choice.Before(), after = _choice.After();
    const bool reachesLimit = _choice.ReachesLimit();
    _nextLevelText->SetText(after.level);
    _maxObj->SetActive(reachesLimit);
    _nextLevelExpText->SetText(Message(Msg::ACCESSORY_NEXT_LEVEL_EXP, _choice.ExpToNextLevel()));
    _levelExpGauge->SetInnerValue(reachesLimit ? 1 : fill(after));
    // The inner bar shows the level after the choice, the main bar the level now. At 30 of 100, a
    // gain of 50 gives 0.8 inside and 0.3 in front; if the gain brings a new level, the main bar
    // drops to 0, as its old fill belongs to the level left behind.
    _levelExpGauge->SetValue(after.level > before.level ? 0 : fill(before));
    OnPreview(*_levelExpGauge, reachesLimit);
    SetPositiveButtonEnable(_choice.Gain() > 0);
}

Task<> BaseLevelUpPopup::OnClickPositive()
{
    const auto gauge = [this]
    {
        const LevelProgress& now = _choice.Before();
        return BaseGaugeData{now.exp, now.needExp, now.level, now.maxLevel};
    };
    const BaseGaugeData before = gauge();
    if (!co_await Post(_choice.ToConsume()))
        co_return;
    // gauge reads _choice at the moment of the call, so Refresh has to stand between its two
    // calls; otherwise before and after would be equal.
    Refresh();
    const BaseGaugeData after = gauge();
    co_await ShowBar(before, after);
    if (after.Level > before.Level)
        co_await ShowResult();
    // Below the highest level the popup stays open for another round.
    if (after.Level == after.MaxLevel)
        Close(true);
}

Task<> BaseLevelUpPopup::OnClickPositiveDisabled()
{
    co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::COMMON_TXT_NOT_ENOUGH_ITEMS));
}

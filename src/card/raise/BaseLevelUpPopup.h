#pragma once

#include "card/raise/LevelUpChoice.h"
#include "engine/base/Layout.h"
#include "engine/view/asset/AssetSource.h"
#include "rules/BaseGaugeData.h"
#include "shell/popup/BasePopup.h"

class BaseText;
class CommonGauge;
class LevelUpItemUnit;

/// Feeds experience items to a card or an accessory: a row for each, and the level that they would bring.
/// Its content is ui/level_up.
class BaseLevelUpPopup : public BasePopup
{
public:
    Task<> OnClickPositive() override;
    Task<> OnClickPositiveDisabled() override;
    void OnClickReset();
    void OnClickRecommend();

    FIELDS(BasePopup, _currentLevelText, _nextLevelText, _maxLevelText, _nextLevelExpText, _levelExpGauge, _maxObj,
           _itemUnitLayout, _itemUnitParent)

protected:
    /// Shows the card or accessory as it is now, with nothing chosen.
    void Refresh();

    virtual LevelUpChoice NewChoice() const { return {}; }
    /// After the gauge was set for the choice.
    virtual void OnPreview(CommonGauge& gauge, bool reachesLimit) {}
    /// Whether the server has done it.
    virtual Task<bool> Post(std::vector<ConsumeItemModel> items) { co_return false; }
    virtual Task<> ShowBar(BaseGaugeData before, BaseGaugeData after) { return {}; }
    /// After a new level.
    virtual Task<> ShowResult() { return {}; }

private:
    void UpdateUI();

    Ptr<BaseText> _currentLevelText;
    Ptr<BaseText> _nextLevelText;
    Ptr<BaseText> _maxLevelText;
    Ptr<BaseText> _nextLevelExpText;
    Ptr<CommonGauge> _levelExpGauge;
    Ptr<Node> _maxObj;
    std::shared_ptr<const Layout> _itemUnitLayout;
    Ptr<Node> _itemUnitParent;
    LevelUpChoice _choice;
    std::vector<Ptr<LevelUpItemUnit>> _rows;
};

#pragma once

#include "api/userdata/ConsumeItemModel.h"
#include "api/userdata/LevelProgress.h"
#include "card/raise/RaiseRules.h"
#include "engine/base/Layout.h"
#include "engine/view/asset/AssetSource.h"
#include "shell/popup/BasePopup.h"

class BaseText;
class CommonGauge;
class LevelUpItemUnit;
struct DTOItem;

/// Feeds experience items to a card or an accessory: a row for each, and the level that they would bring.
/// Its content is ui/level_up.
class BaseLevelUpPopup : public BasePopup
{
public:
    Task<> OnClickPositive() override;
    Task<> OnClickPositiveDisabled() override;
    void OnClickReset();

    FIELDS(BasePopup, _currentLevelText, _nextLevelText, _maxLevelText, _nextLevelExpText, _levelExpGauge, _maxObj,
           _itemUnitLayout, _itemUnitParent)

protected:
    struct Subject
    {
        LevelProgress progress;
        int experience = 0;
        int maxNeedExp = 0;
        std::vector<const DTOItem*> items;
    };

    /// Shows the subject as it is now, with nothing chosen.
    void Refresh();

    virtual Subject GetSubject() const { return {}; }
    virtual LevelProgress ProgressAt(int experience) const { return {}; }
    /// Takes back what the change of one row has made needless.
    virtual void Trim(std::vector<RaiseRules::ExpItem>& items, int changed, int need) const
    {
        RaiseRules::Trim(items, changed, need);
    }
    /// Whether the server has done it.
    virtual Task<bool> Post(std::vector<ConsumeItemModel> items) { co_return false; }
    /// After a new level.
    virtual Task<> ShowResult() { return {}; }

private:
    void OnValueChanged(int index, int count);
    void UpdateUI();

    Ptr<BaseText> _currentLevelText;
    Ptr<BaseText> _nextLevelText;
    Ptr<BaseText> _maxLevelText;
    Ptr<BaseText> _nextLevelExpText;
    Ptr<CommonGauge> _levelExpGauge;
    Ptr<Node> _maxObj;
    std::shared_ptr<const Layout> _itemUnitLayout;
    Ptr<Node> _itemUnitParent;
    Subject _subject;
    std::vector<RaiseRules::ExpItem> _choice; // like the subject's items and the rows
    std::vector<Ptr<LevelUpItemUnit>> _rows;
};

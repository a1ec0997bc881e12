#pragma once

#include "card/raise/ResultView.h"
#include "rules/BaseGaugeData.h"

class BaseText;
class CommonGauge;

/// A gauge that fills once for every level gained. A tap skips it.
class BaseLevelUpPopBar : public ResultView
{
public:
    static inline const LayoutOf<BaseLevelUpPopBar> LAYOUT{"misc/prefabs/page/card_detail/popup/levelupbar_prefab"};

    /// Ends when the bar is gone.
    static Task<> Play(BaseGaugeData before, BaseGaugeData after);

    void SetData(const BaseGaugeData& before, const BaseGaugeData& after);
    void OnClickClose() override { _skip.Cancel(); }

    FIELDS(ResultView, _beforeLevelText, _afterLevelText, _maxLevelText, _gauge)

protected:
    Task<> LevelUpPerformance(BaseGaugeData before, BaseGaugeData after, CancelToken skip);

private:
    Ptr<BaseText> _beforeLevelText;
    Ptr<BaseText> _afterLevelText;
    Ptr<BaseText> _maxLevelText;
    Ptr<CommonGauge> _gauge;
    CancelSource _skip;
};

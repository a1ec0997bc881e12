#pragma once

#include "card/raise/ResultView.h"
#include "rules/BaseGaugeData.h"

class AnimationController;
class BaseText;
class CommonGauge;

/// A gauge that fills once for every level gained.
class BaseLevelUpPopBar : public ResultView
{
public:
    void SetData(const BaseGaugeData& before, const BaseGaugeData& after);

    FIELDS(ResultView, _beforeLevelText, _afterLevelText, _maxLevelText, _gauge)

protected:
    /// A skip runs through what is left at once.
    Task<> LevelUpPerformance(BaseGaugeData before, BaseGaugeData after, CancelToken skip);

private:
    Ptr<BaseText> _beforeLevelText;
    Ptr<BaseText> _afterLevelText;
    Ptr<BaseText> _maxLevelText;
    Ptr<CommonGauge> _gauge;
};

/// The bar of cards and accessories, which leaves by itself: ui/level_up_bar. A tap or the back key skips it.
class LevelUpPopBar final : public BaseLevelUpPopBar
{
public:
    static inline const LayoutOf<LevelUpPopBar> CARD{"misc/prefabs/page/card_detail/popup/levelupbar_prefab"};
    static inline const LayoutOf<LevelUpPopBar> ACCESSORY{LayoutUiViewName::ACCESSORY_LEVEL_UP_GAUGE_TOOLTIP_VIEW};

    /// Ends when the bar is gone.
    static Task<> Play(LayoutOf<LevelUpPopBar> layout, BaseGaugeData before, BaseGaugeData after);

    void OnClickClose() override { _skip.Cancel(); }

    FIELDS(BaseLevelUpPopBar, _resultLevelAnimator, _levelUpMark)

private:
    Task<> ShowLvUpAnimation(BaseGaugeData before, BaseGaugeData after);

    Ptr<AnimationController> _resultLevelAnimator; // hidden until the gauge rests, so its end cannot be missed
    Ptr<Node> _levelUpMark;
    CancelSource _skip;
};

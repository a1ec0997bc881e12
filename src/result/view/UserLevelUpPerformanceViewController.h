/*
 * Declares a page that takes the values before and after a level-up as one Data, and whose caller
 * can wait until it closes. The page keeps its own copy of them, because the animation calls the
 * gauge methods later and they read it then.
 */
#pragma once

#include "shell/view/BaseLayoutViewController.h"

class AnimationController;
class BaseText;
class CommonGauge;

/// Celebrates a new level with the stamina that it brought, until a tap.
class UserLevelUpPerformanceViewController : public BaseLayoutViewController
{
public:
    static inline const LayoutOf<UserLevelUpPerformanceViewController> LAYOUT{
        LayoutUiViewName::USER_LEVEL_UP_PERFORMANCE_VIEW};

    struct Data
    {
        int beforeLevel = 0;
        int afterLevel = 0;
        int beforeLp = 0;
        int afterLp = 0;
        int beforeSp = 0;
        int afterSp = 0;
    };

    Ptr<BaseText> _userLevelText;
    Ptr<CommonGauge> _lpGauge;
    Ptr<BaseText> _lpGaugeText;
    Ptr<BaseText> _afterLpText;
    Ptr<BaseText> _maxLpText;
    Ptr<CommonGauge> _spGauge;
    Ptr<BaseText> _afterSpText;
    Ptr<AnimationController> _animationController;
    FIELDS(BaseLayoutViewController, _userLevelText, _lpGauge, _lpGaugeText, _afterLpText, _maxLpText, _spGauge,
           _afterSpText, _animationController)

    /// Ends when it is closed.
    static Task<bool> ShowUserLevelUpPerformance(Data data) { return Ask<UserLevelUpPerformanceViewController>(data); }

    // Must run before the animation calls the gauge methods, which count between the values stored
    // here.
    void SetData(const Data& data);

    // What the animation calls.
    void LpGaugeToCurrent();
    void SpGaugeToCurrent();

protected:
    // Not awaited: creation goes on at once, and the sequence closes the page by itself.
    void OnCreate() override { Play().Forget(); }

private:
    Task<> Play();

    Data _data;
};

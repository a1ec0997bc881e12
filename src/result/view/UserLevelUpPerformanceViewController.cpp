/*
 * Shows the values from before the level-up, then runs one sequence: animation, tap, fade-out,
 * close. The animation itself calls LpGaugeToCurrent and SpGaugeToCurrent at its own moments, and
 * these count from the old to the new values in the stored Data.
 */
#include "result/view/UserLevelUpPerformanceViewController.h"

#include "api/userdata/StaminaUtil.h"
#include "controls/animation/AnimationController.h"
#include "controls/gauge/CommonGauge.h"
#include "controls/text/BaseText.h"
#include "engine/base/Animator.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Listen.h"
#include "engine/view/ui/Fade.h"
#include "engine/view/ui/Touch.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Stamina.h"
#include "shell/view/RootView.h"

COMPONENT(UserLevelUpPerformanceViewController, LpGaugeToCurrent, SpGaugeToCurrent)

namespace
{
// The gauge runs to full whatever the numbers are, while the text counts from one number to the
// other in the same time. The text is held by reference and must outlive the tween.
void FillUp(CommonGauge& gauge, BaseText& number, int from, int to)
{
    constexpr float Seconds = 0.5f;
    gauge.ValueTo(1, Seconds).Forget();
    Tween::Value(number, from, to, Seconds, [&number](int value) { number.SetText(value); });
}
} // namespace

void UserLevelUpPerformanceViewController::SetData(const Data& data)
{
    _data = data;
    const int upperLimit = Master<StaminaMasterAccessor>().GetUpperLimit(StaminaType::STAMINA);
    _userLevelText->SetText(data.afterLevel);
    // With 30 LP before and a limit of 120 the gauge starts at 0.25. The max keeps a limit of 0
    // from dividing by zero.
    _lpGauge->SetValue(static_cast<float>(data.beforeLp) / std::max(upperLimit, 1));
    _lpGaugeText->SetText(fmt::format("LP+{}", data.afterLp - data.beforeLp));
    _afterLpText->SetText(data.beforeLp);
    _maxLpText->SetText(StaminaUtil::GetMaxAutoRecoveryStaminaValue());
    _afterSpText->SetText(data.beforeSp);
}

Task<> UserLevelUpPerformanceViewController::Play()
{
    const CancelToken token = DestroyToken();
    _animationController->GetAnimator().SetTrigger("Start");
    // Other triggers are passed over. Taps are waited for only after AnimationEnd, so an earlier
    // one doesn't close the page.
    while (co_await Next(_animationController->customTriggerSubject, token) != "AnimationEnd")
        ;
    co_await Until(Touch::WentUp, token);
    co_await Fade(*Get<CanvasGroup>(), 0, 0.25).Wait(token);
    co_await rootView->FadeBlurImage(false);
    Close();
}

void UserLevelUpPerformanceViewController::LpGaugeToCurrent()
{
    FillUp(*_lpGauge, *_afterLpText, _data.beforeLp, _data.afterLp);
}

void UserLevelUpPerformanceViewController::SpGaugeToCurrent()
{
    FillUp(*_spGauge, *_afterSpText, _data.beforeSp, _data.afterSp);
}

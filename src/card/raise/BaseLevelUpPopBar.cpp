/*
 * Animates a gauge from one level and experience to another. Play shows the bar, waits for the
 * animation and closes the bar again. All waits of the animation share one skip token, and a skip
 * is caught inside ShowLvUpAnimation, so Play still goes on to close the bar.
 */
#include "card/raise/BaseLevelUpPopBar.h"

#include "controls/animation/AnimationController.h"
#include "controls/gauge/CommonGauge.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Wait.h"

COMPONENT(BaseLevelUpPopBar)
COMPONENT(LevelUpPopBar)

static float FillOf(const BaseGaugeData& gauge)
{
    // 30 of 120 gives 0.25. A gauge that needs nothing more counts as full, which also avoids a
    // division by zero.
    return gauge.NeedExp > 0 ? static_cast<float>(gauge.Exp) / static_cast<float>(gauge.NeedExp) : 1;
}

void BaseLevelUpPopBar::SetData(const BaseGaugeData& before, const BaseGaugeData& after)
{
    _beforeLevelText->SetText(before.Level);
    // Starts at the old level on purpose: LevelUpPerformance counts it up.
    _afterLevelText->SetText(before.Level);
    _maxLevelText->SetText(fmt::format("/{}", after.MaxLevel));
    _gauge->SetValue(FillOf(before));
}

Task<> BaseLevelUpPopBar::LevelUpPerformance(BaseGaugeData before, BaseGaugeData after, CancelToken skip)
{
    auto& sounds = YarboSoundManager::Instance();
    sounds.PlaySe("se_rise");
    // A whole gauge takes half a second, so one that starts at 0.25 needs 0.375.
    float seconds = (1 - FillOf(before)) * 0.5f;
    for (int level = before.Level + 1; level <= after.Level; level++)
    {
        co_await _gauge->ValueTo(1, seconds, skip);
        _afterLevelText->SetText(level);
        _gauge->SetValue(0);
        sounds.PlaySe("se_up");
        // Sets the time of the next fill: 0.25 after the first, then a fifth less each time but at
        // least a sixtieth of a second. The fill that reaches the highest level is slowed to 0.5,
        // unless it is the second one. From level 1 to 5 of 5, the fills after the first take
        // 0.25, 0.2 and 0.5.
        if (level == before.Level + 1)
            seconds = 0.25f;
        else
            seconds = level == after.MaxLevel - 1 ? 0.5f : std::max(seconds * 0.8f, 1.0f / 60);
    }
    // The loop leaves the gauge at 0 after each level, but at the highest level it has to rest
    // full.
    if (after.Level == after.MaxLevel)
        _gauge->SetValue(1);
    if (after.Level == after.MaxLevel || after.Exp == 0)
        sounds.PlaySe("se_up");
    else
        co_await _gauge->ValueTo(FillOf(after), 0.5f, skip);
    if (before.Level == after.Level) // a rest which, unlike a delay, simply ends when it is skipped
        co_await _gauge->ValueTo(_gauge->GetValue(), 0.5f, skip);
}

Task<> LevelUpPopBar::Play(LayoutOf<LevelUpPopBar> layout, BaseGaugeData before, BaseGaugeData after)
{
    const auto bar = co_await YarboTooltipManager::Instance()->ShowCustomView(layout, before, after);
    co_await bar->ShowLvUpAnimation(before, after);
    co_await YarboTooltipManager::Instance()->CloseCustomView(bar);
}

Task<> LevelUpPopBar::ShowLvUpAnimation(BaseGaugeData before, BaseGaugeData after)
{
    const CancelToken skip = _skip.Token();
    try
    {
        co_await LevelUpPerformance(before, after, skip);
        // The gauge's waits simply end on a skip, so this turns the skip into an exception that
        // passes over the mark and the closing animation.
        skip.ThrowIfCancelled();
        _levelUpMark->SetActive(after.Level > before.Level);
        _resultLevelAnimator->GetNode().SetActive(true);
        co_await _resultLevelAnimator->WaitForEnd(skip);
        co_await Delay(1, skip);
    }
    catch (const Cancelled&)
    {
        // A cancellation that did not come from the skip is passed on to the caller.
        if (!skip.IsCancelled())
            throw;
    }
    // Reached after a normal end as well as after a skip, which may leave sounds still playing.
    YarboSoundManager::Instance().StopSe();
}

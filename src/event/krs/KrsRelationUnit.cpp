/*
 * Shows a member's relationship by name and his emotions as hearts that fill up towards a common
 * maximum. KrsRelationUnit looks the values up and passes them to its hearts, where SetValue sets
 * a value at once and ValueTo animates it. Both go through ShowValue, which keeps the stored
 * value, the number and the fill in step.
 */
#include "event/krs/KrsRelationUnit.h"

#include "controls/animation/AnimationController.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/Animator.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventKrsRelationship.h"
#include "masterdata/tables/EventKrsRewardEmotion.h"

COMPONENT(KrsRelationHeartUnit)
COMPONENT(KrsRelationUnit)

void KrsRelationHeartUnit::SetMaxValue(int maxValue)
{
    _maxValue = maxValue;
    _maxValueText->SetText(maxValue);
    ShowValue(_value);
}

void KrsRelationHeartUnit::SetValue(int newValue)
{
    // The value must be in place before IsMax is asked, as colour and icon depend on it.
    ShowValue(newValue);
    SetColor(IsMax() ? _changedFontColor : _normalFontColor);
    _maxIcon->SetActive(IsMax());
    _addPointAnimationController->GetNode().SetActive(false);
    _heartLight->SetActive(false);
}

Task<> KrsRelationHeartUnit::ValueTo(int to, CancelToken ct)
{
    // Both ends are held to the maximum: with a value of 8, a maximum of 10 and a target of 13,
    // the heart runs from 8 to 10 and says "+2".
    const int start = std::min(_value, _maxValue);
    const int end = std::clamp(to, 0, _maxValue);
    // Subscribed before the animation starts, so that its closing trigger cannot be missed. Which
    // trigger counts depends on whether the heart ends up full. The handler refers to locals of
    // this coroutine, and the subscription is a local too, so it does not outlast them.
    bool isAnimationEnd = false;
    const Subscription listening = _addPointAnimationController->customTriggerSubject.Subscribe(
        [&](const std::string& trigger) { isAnimationEnd |= trigger == (end >= _maxValue ? "max_end" : "add_end"); });

    _heartLight->SetActive(true);
    _addPointText->SetText(fmt::format("+{}", end - start));
    _addPointAnimationController->GetNode().SetActive(true);
    Animator& animator = _addPointAnimationController->GetAnimator();
    animator.Play("add");
    if (end >= _maxValue)
        animator.SetTrigger("max");
    YarboSoundManager::Instance().PlaySe("se_krs_heartrise");
    if (end != start)
        _currentValueText->SetFontColor(_changedFontColor);

    // The count runs evenly over the animation's length; the ShowValue after it makes sure that
    // the exact end stands.
    co_await Tween::Value<int>(*this, start, end, animator.Length(), [this](int value) { ShowValue(value); })
        .SetEase(Ease::Linear)
        .Wait(ct, OnCancel::Stop);
    ShowValue(end);
    _heartLight->SetActive(false);
    if (IsMax())
    {
        SetColor(_changedFontColor);
        YarboSoundManager::Instance().PlaySe("se_krs_heartmax");
    }
    // The count may finish before the animation does, so the caller is held until the trigger has
    // come.
    co_await Until([&] { return isAnimationEnd; }, ct);
}

void KrsRelationHeartUnit::ShowValue(int value)
{
    _value = value;
    _currentValueText->SetText(value);
    // A value of 3 out of 4 fills 0.75 of the heart. With no maximum yet the fill is 0, which
    // avoids a division by zero.
    _maskImage->SetAmount(_maxValue > 0 ? static_cast<float>(value) / static_cast<float>(_maxValue) : 0);
}

void KrsRelationHeartUnit::SetColor(YarboConfig::FontColorType color)
{
    for (const auto& text : {_currentValueText, _maxValueText, _separatorText})
        text->SetFontColor(color);
}

void KrsRelationUnit::Init(int eventId, int memberId, int scheduleId)
{
    Init({eventId, memberId, scheduleId, KrsUtil::GetRelationship(eventId, memberId, scheduleId).name,
          KrsUtil::GetEmotions(memberId, scheduleId)});
}

void KrsRelationUnit::Init(const Context& context)
{
    SetRelationship(context.relationship);
    const int max = Master<EventKrsRewardEmotionMasterAccessor>().GetHeartMax(context.eventId, context.memberId,
                                                                              context.scheduleId);
    for (std::size_t i = 0; i < heartUnits.size(); ++i)
    {
        // The maximum goes first, since SetValue measures against it. There must be an emotion for
        // each heart, or `at` throws.
        heartUnits[i]->SetMaxValue(max);
        heartUnits[i]->SetValue(context.emotions.at(i));
    }
}

void KrsRelationUnit::SetRelationship(std::string name)
{
    _relationText->SetText(std::move(name));
}

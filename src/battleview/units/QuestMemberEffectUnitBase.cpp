/*
 * Shows what a hit does to a unit, on nodes that are switched on and off rather than created: the
 * number, the critical and miss marks, and a card's passive skill banner. Methods that return a
 * task let the caller wait; the critical mark runs on its own. StickToObject copies another node's
 * place once per call, so it needs a new call after that node has moved.
 */
#include "battleview/units/QuestMemberEffectUnitBase.h"

#include "controls/animation/AnimationController.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Fade.h"

COMPONENT(StickToObject)
COMPONENT(QuestCardEffectUnit)
COMPONENT(QuestEnemyEffectUnit)

namespace
{
/// Also when it still shows from the time before.
void ShowFromStart(Node& animated)
{
    // Switching on a node that is already on would change nothing, so it goes off first.
    animated.SetActive(false);
    animated.SetActive(true);
}
} // namespace

void StickToObject::AdjustTransform(const Node& target)
{
    Node& node = GetNode();
    if (_fitSize)
    {
        node.SetAnchors(target.AnchorMin(), target.AnchorMax());
        node.SetSize(target.Size());
    }
    node.SetPivot(target.Pivot());
    node.SetScale(target.Scale());
    node.SetRotation(target.Rotation());
    node.SetWorldPosition(target.WorldPosition());
    // The offset is added to the position just taken from the target, so repeated calls do not
    // pile it up.
    node.SetPosition(node.Position() + _offset);
}

Task<> QuestMemberEffectUnitBase::PlayDamageValueEffect(int value, DamageEffectiveness effectiveness, CancelToken ct)
{
    using enum DamageEffectiveness;
    // Zero counts as healing. For -120 with High, the weak label shows 120 and shrinks from scale
    // 10 to 1.
    const Ptr<BaseText> label = value >= 0              ? _damageValueHeal
                                : effectiveness == High ? _damageValueWeak
                                : effectiveness == Low  ? _damageValueResistant
                                                        : _damageValueNormal;
    const auto fadeTo = [this](float alpha) { return Fade(*_damageGroup, alpha, 0.1); };

    // Widened first, since the absolute value of the smallest int does not fit in an int.
    label->SetText(std::abs(std::int64_t(value)));
    label->GetNode().SetActive(true);
    label->GetNode().SetScale(effectiveness == High ? 10.f : effectiveness == Low ? 2.f : 5.f);
    _damageGroup->SetAlpha(0);
    co_await WhenAll(
        fadeTo(1).SetTime(TimeKind::Real).Wait(ct, OnCancel::Stop),
        Tween::Scale(label->GetNode(), 1, 0.3).SetEase(Ease::OutExpo).SetTime(TimeKind::Real).Wait(ct, OnCancel::Stop));
    // A cancel skips the fade-out, but the label is still switched off below.
    if (!ct.IsCancelled())
        co_await fadeTo(0).SetDelay(0.5).Wait(ct, OnCancel::Stop);
    label->GetNode().SetActive(false);
}

void QuestMemberEffectUnitBase::PlayDamageCriticalEffect(bool muteSe)
{
    if (!muteSe)
        YarboSoundManager::Instance().PlaySe("se_ingame_critical");
    ShowFromStart(*_damageCritical);
}

Task<> QuestMemberEffectUnitBase::PlayDamageMissEffect(bool muteSe, CancelToken ct)
{
    if (!muteSe)
        YarboSoundManager::Instance().PlaySe("se_ingame_miss");
    ShowFromStart(_damageMissAnimationController->GetNode());
    return _damageMissAnimationController->WaitForEnd(std::move(ct));
}

Task<> QuestCardEffectUnit::PlayPassiveSkillEffect(bool isAccessory, CancelToken ct)
{
    const Ptr<AnimationController> banner = isAccessory ? _accessoryPassiveEffect : _cardPassiveEffect;
    const Completion<> mayGoOn;
    // Both signals are hooked up before the banner starts, so neither is missed. The callbacks
    // hold mayGoOn by value, because endCallback stays on the banner after this method has
    // returned.
    banner->endCallback = [mayGoOn] { mayGoOn.Set(); };
    const Subscription listening = banner->customTriggerSubject.Subscribe(
        [mayGoOn](const std::string& trigger)
        {
            if (trigger == "StartEffect")
                mayGoOn.Set();
        });
    ShowFromStart(banner->GetNode());
    const CancelSource either{ct, DestroyToken()};
    co_await mayGoOn.Wait(either.Token());
}

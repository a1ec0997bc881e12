#pragma once

#include "battle/skills/SkillResult.h"
#include "engine/base/Node.h"

class AnimationController;
class BaseText;
namespace engine
{
class CanvasGroup;
}

/// Lays its node over another one, when it is told to.
class StickToObject final : public Component
{
public:
    void AdjustTransform() { AdjustTransform(*_target); }
    void AdjustTransform(const Node& target);

    FIELDS(Component, _target, _offset, _fitSize)

private:
    Ptr<Node> _target;
    Vec2 _offset;
    bool _fitSize = true;
};

/// What happens to a unit in a hit: overlays, the number, and the marks. It stands on a layer above all units, so that
/// no neighbour covers it.
class QuestMemberEffectUnitBase : public Component
{
public:
    CanvasGroup& canvasGroup() const { return *_canvasGroup; }
    Node& effectRoot() const { return *_effectRoot; }
    /// Puts it over its unit again.
    void UpdateTransform() { _sticker->AdjustTransform(); }

    /// `value` is the change of HP.
    Task<> PlayDamageValueEffect(int value, DamageEffectiveness effectiveness, CancelToken ct = {});
    /// The mark hides by itself.
    void PlayDamageCriticalEffect(bool muteSe);
    Task<> PlayDamageMissEffect(bool muteSe, CancelToken ct = {});

    FIELDS(Component, _sticker, _canvasGroup, _damageGroup, _damageValueNormal, _damageValueResistant, _damageValueWeak,
           _damageValueHeal, _damageCritical, _damageMissAnimationController, _effectRoot)

private:
    Ptr<StickToObject> _sticker;
    Ptr<CanvasGroup> _canvasGroup;
    Ptr<CanvasGroup> _damageGroup;
    Ptr<BaseText> _damageValueNormal;
    Ptr<BaseText> _damageValueResistant;
    Ptr<BaseText> _damageValueWeak;
    Ptr<BaseText> _damageValueHeal;
    Ptr<Node> _damageCritical;
    Ptr<AnimationController> _damageMissAnimationController;
    Ptr<Node> _effectRoot;
};

class QuestCardEffectUnit final : public QuestMemberEffectUnitBase
{
public:
    /// Ends at the banner's "StartEffect", or with the banner if it has none.
    Task<> PlayPassiveSkillEffect(bool isAccessory, CancelToken ct = {});

    FIELDS(QuestMemberEffectUnitBase, _cardPassiveEffect, _accessoryPassiveEffect)

private:
    Ptr<AnimationController> _cardPassiveEffect;
    Ptr<AnimationController> _accessoryPassiveEffect;
};

class QuestEnemyEffectUnit final : public QuestMemberEffectUnitBase
{
};

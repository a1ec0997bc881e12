#pragma once

#include "battleview/units/Pace.h"
#include "engine/base/Node.h"

class AnimationController;
namespace engine
{
class Animator;
class CanvasGroup;
} // namespace engine

/// An enemy's heart: it beats, answers every effect, carries the target mark, and is won in the end.
class QuestEnemyHeartUnit final : public Component
{
public:
    void Init();
    CanvasGroup& canvasGroup() const { return *_heartCanvasGroup; }

    /// Ends at once for an effect that the heart has no state for.
    Task<> PlayHeartAnimation(int visualEffectId, CancelToken ct = {});
    Task<> SetDead(bool isDead, Pace pace, CancelToken ct = {});
    void SetTarget(bool enable);

    FIELDS(Component, _heartAnimationController, _heartHoloAnimationController, _heartCanvasGroup,
           _heartTargetedAnimator, _clearAnimationController)

private:
    void Enabled() override;

    Ptr<AnimationController> _heartAnimationController;     // "loop", and a state for each effect id
    Ptr<AnimationController> _heartHoloAnimationController; // the glow: "Horo", "clear_in", "clear_loop"
    Ptr<CanvasGroup> _heartCanvasGroup;
    Ptr<Animator> _heartTargetedAnimator; // "in" and "out"
    Ptr<AnimationController> _clearAnimationController;
    bool _isTargeting = false;
};

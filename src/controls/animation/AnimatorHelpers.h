#pragma once

#include "engine/base/Animator.h"

/// Keeps a looping animation in step with the clock, so that all its copies move together whenever they were shown.
class SyncAnimator final : public Component
{
public:
    FIELDS(Component, _anim)

protected:
    void Enabled() override;

private:
    Ptr<Animator> _anim;
};

/// Sets the trigger "show" after pauses of chance: at first within 3 seconds.
class WaitTimeRandom final : public Component
{
public:
    /// The animation calls it at its end; the next one comes after 2 to 5 seconds.
    void WaitTime();

    FIELDS(Component, _anim)

protected:
    void Started() override;

private:
    Task<> ShowAfter(float time);

    Ptr<Animator> _anim;
};

/// Lets a figure make a motion, by the trigger of that name.
class MotionAnimatorUnit final : public Component
{
public:
    MEMBER_ENUM(Motion, int, idle = 0)

    void PlayMotion(Motion motion) { PlayMotion(std::string(NameOf(motion))); }
    void PlayMotion(std::string name) { _animator->SetTrigger(std::move(name)); }

    FIELDS(Component, _animator)

private:
    Ptr<Animator> _animator;
};

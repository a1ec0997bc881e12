#include "controls/animation/AnimatorHelpers.h"

#include "engine/base/Random.h"

COMPONENT(SyncAnimator)
COMPONENT(WaitTimeRandom, WaitTime)
COMPONENT(MotionAnimatorUnit)

void SyncAnimator::Enabled()
{
    // The animator may come to life after this component, and has no state until then.
    if (_anim->CurrentState().empty() && !_anim->states.empty())
        _anim->Play(_anim->states.front().name);
    if (const double length = _anim->Length(); length > 0)
        _anim->Replay(static_cast<float>(std::fmod(Clock::Now(TimeKind::Game), length) / length));
}

void WaitTimeRandom::Started()
{
    ShowAfter(Random::Float(0, 3)).Forget();
}

void WaitTimeRandom::WaitTime()
{
    ShowAfter(Random::Float(2, 5)).Forget();
}

Task<> WaitTimeRandom::ShowAfter(float time)
{
    co_await Delay(time, DestroyToken());
    _anim->SetTrigger("show");
}

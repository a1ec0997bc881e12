#pragma once

#include "engine/base/Animator.h"

/// Stands beside an Animator and hears the events of its states: <item at="1.2" call="AnimationEnd"/>
class AnimationController final : public Component, public SelfChecking
{
public:
    std::function<void()> endCallback;
    std::function<void()> actionCallback;
    Event<const std::string&> customTriggerSubject;
    bool isHideOnEnd = true;
    bool isDestroyOnEnd = false;
    FIELDS(Component, isHideOnEnd, isDestroyOnEnd)

    Animator& GetAnimator() const { return *Get<Animator>(); }

    /// Waits for the next AnimationEnd. Cancelled when the node is destroyed before.
    Task<> WaitForEnd(CancelToken token = {});

    // What animations call.

    /// Destroys or hides the node, if it is set to, and then runs endCallback.
    void AnimationEnd();
    /// Runs actionCallback.
    void LastFrame();
    void PlaySeByName(std::string seName);
    void StopSe();
    void CustomCallback(std::string trigger) { customTriggerSubject.Publish(trigger); }
    void DestroyOwn() { GetNode().Destroy(); }

    void Check(std::vector<std::string>& problems) const override;

private:
    Event<> _ended;
};

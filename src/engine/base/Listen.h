#pragma once

#include "engine/base/Component.h"
#include "engine/base/Wait.h"

// Ways to listen beyond a plain subscription.

namespace engine
{

/// Waits for the event's next time, and gives what it tells: co_await Next(button->onClick, DestroyToken());
inline Task<> Next(Event<>& event, CancelToken token = {})
{
    const Completion<> told;
    const Subscription listening = event.Subscribe([told] { told.Set(); });
    co_await told.Wait(std::move(token));
}
template<class T>
Task<std::remove_cvref_t<T>> Next(Event<T>& event, CancelToken token = {})
{
    const Completion<std::remove_cvref_t<T>> told;
    const Subscription listening = event.Subscribe([told](T value) { told.Set(std::move(value)); });
    co_return co_await told.Wait(std::move(token));
}

/// Hears the next time alone.
template<class... Args>
Subscription SubscribeOnce(Event<Args...>& event, std::type_identity_t<std::function<void(Args...)>> call)
{
    return event.Subscribe(
        [call = std::move(call)](Args... args) mutable
        {
            if (call)
                std::exchange(call, nullptr)(args...);
        });
}

/// Calls now, and whenever one of the values changes while the owner exists.
template<class... Values>
void OnAnyChange(Component& owner, const std::function<void()>& call, Observed<Values>&... values)
{
    (owner.Keep(values.SubscribeToChanges([call](const Values&) { call(); })), ...);
    call();
}

/// Lets one thing pass, and then nothing for so many seconds of real time: if (!_throttle.Passes()) return;
class Throttle
{
public:
    explicit Throttle(double seconds) : _seconds(seconds) {}

    bool Passes()
    {
        if (Clock::Now() < _closedUntil)
            return false;
        _closedUntil = Clock::Now() + _seconds;
        return true;
    }

private:
    double _seconds;
    double _closedUntil = 0;
};

} // namespace engine

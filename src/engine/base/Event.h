#pragma once

#include "engine/base/Record.h"

#include <memory>

namespace engine
{

/// Ends a subscription with its own end. Keep it in the subscriber, or give it to a component's Keep().
class [[nodiscard("a subscription ends with this object")]] Subscription
{
public:
    Subscription() = default;
    explicit Subscription(std::shared_ptr<bool> living) : _living(std::move(living)) {}
    Subscription(Subscription &&) noexcept = default;
    Subscription& operator=(Subscription&& other) noexcept
    {
        End();
        _living = std::move(other._living);
        return *this;
    }
    ~Subscription()
    {
        End();
    }

    void End()
    {
        if (_living)
            *_living = false;
        _living.reset();
    }

private:
    std::shared_ptr<bool> _living;
};

/// Tells its subscribers at once, in the order in which they came, and keeps no value. Subscribing and ending
/// subscriptions is safe while it tells.
template<class... Args>
class Event
{
public:
    using Call = std::function<void(Args...)>;

    Subscription Subscribe(Call call)
    {
        auto living = std::make_shared<bool>(true);
        _list->subscribers.push_back({living, std::move(call)});
        return Subscription(std::move(living));
    }

    /// For a subscriber that lives as long as the event.
    void Add(Call call) { _list->subscribers.push_back({std::make_shared<bool>(true), std::move(call)}); }

    void Publish(Args... args) const
    {
        const auto list = _list; // a subscriber may destroy the event
        ++list->telling;
        const std::size_t count = list->subscribers.size();
        for (std::size_t i = 0; i < count; ++i)
        {
            const Subscriber subscriber = list->subscribers[i];
            if (*subscriber.living)
                subscriber.call(args...);
        }
        if (--list->telling == 0)
            std::erase_if(list->subscribers, [](const Subscriber& subscriber) { return !*subscriber.living; });
    }

    void RemoveAll()
    {
        for (const Subscriber& subscriber : _list->subscribers)
            *subscriber.living = false;
    }

    bool HasSubscribers() const
    {
        return std::ranges::any_of(_list->subscribers, [](const Subscriber& one) { return *one.living; });
    }

private:
    struct Subscriber
    {
        std::shared_ptr<bool> living;
        Call call;
    };
    struct List
    {
        std::vector<Subscriber> subscribers;
        int telling = 0; // while it tells, ended subscriptions keep their places
    };
    std::shared_ptr<List> _list = std::make_shared<List>();
};

/// A value that tells when it changes, and tells a new subscriber its present value at once.
template<class T>
class Observed
{
public:
    Observed() = default;
    explicit Observed(T value) : _value(std::move(value)) {}

    const T& Get() const { return _value; }

    void Set(T value)
    {
        if (_value == value)
            return;
        _value = std::move(value);
        Notify();
    }

    /// Tells the present value again.
    void Notify() const { _changed.Publish(T(_value)); }

    Subscription Subscribe(typename Event<T>::Call call)
    {
        call(_value);
        return SubscribeToChanges(std::move(call));
    }
    Subscription SubscribeToChanges(typename Event<T>::Call call) { return _changed.Subscribe(std::move(call)); }

private:
    T _value{};
    Event<T> _changed;
};

template<class... Args>
struct FieldTraits<Event<Args...>>
{
    static FieldType Make()
    {
        return {.listen = [](void* at, std::function<void()> call)
                { static_cast<Event<Args...>*>(at)->Add([call = std::move(call)](Args...) { call(); }); }};
    }
};

/// The app-wide event of a message type: Messages<HomeBadgeChanged>().Publish({...});
template<class T>
Event<const T&>& Messages()
{
    static Event<const T&> event;
    return event;
}

} // namespace engine

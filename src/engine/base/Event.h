#pragma once

#include "engine/base/Record.h"

#include <memory>
#include <typeinfo>

namespace engine
{

/// Ends a subscription with its own end. Keep it in the subscriber, or give it to a component's Keep().
class [[nodiscard("a subscription ends with this object")]] Subscription
{
public:
    Subscription() = default;
    explicit Subscription(std::shared_ptr<bool> living) : _living(std::move(living)) {}
    Subscription(Subscription&&) noexcept = default;
    Subscription& operator=(Subscription&& other) noexcept
    {
        End();
        _living = std::move(other._living);
        return *this;
    }
    ~Subscription() { End(); }

    void End()
    {
        if (_living)
            *_living = false;
        _living.reset();
    }

private:
    std::shared_ptr<bool> _living;
};

/// The subscribers of an event, whatever it tells them.
class EventBase
{
public:
    void RemoveAll();
    bool HasSubscribers() const;

protected:
    struct Subscriber
    {
        virtual ~Subscriber() = default;
        /// Of the function that was subscribed: a lambda's tells where it stands.
        virtual const std::type_info& Type() const = 0;
    };

    EventBase();

    /// Gives the flag that ends the subscription.
    std::shared_ptr<bool> Enter(std::unique_ptr<Subscriber> subscriber);
    void TellAll(const void* what, void (*tell)(const void* what, Subscriber&)) const;

private:
    struct List;
    std::shared_ptr<List> _list;
};

/// Tells its subscribers at once, in the order in which they came, and keeps no value. Subscribing and ending
/// subscriptions is safe while it tells. The failure of one is logged, and reaches neither the others nor the teller.
template<class... Args>
class Event : public EventBase
{
public:
    using Call = std::function<void(Args...)>;

    Subscription Subscribe(Call call) { return Subscription(Enter(Caller::Make(std::move(call)))); }

    /// For a subscriber that lives as long as the event.
    void Add(Call call) { Enter(Caller::Make(std::move(call))); }

    void Publish(Args... args) const
    {
        const auto tell = [&](Subscriber& one) { static_cast<Caller&>(one).call(args...); };
        TellAll(&tell, [](const void* what, Subscriber& one) { (*static_cast<decltype(&tell)>(what))(one); });
    }

private:
    struct Caller final : Subscriber
    {
        explicit Caller(Call call) : call(std::move(call)) {}
        const std::type_info& Type() const override { return call.target_type(); }
        static std::unique_ptr<Subscriber> Make(Call call)
        {
            return std::unique_ptr<Subscriber>(new Caller(std::move(call)));
        }

        Call call;
    };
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

/// The app-wide event of a message type: Messages<MissionClearNotice>().Publish({...});
template<class T>
Event<const T&>& Messages()
{
    static Event<const T&> event;
    return event;
}

} // namespace engine

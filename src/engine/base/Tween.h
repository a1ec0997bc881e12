#pragma once

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/base/Geometry.h"
#include "engine/base/Task.h"

#include <bit>

namespace engine
{

class Node;

enum class Loop
{
    Restart,
    BackAndForth,
};

/// What a wait for a tween does when its token is cancelled.
enum class OnCancel
{
    Throw,    // stop the tween where it stands and throw Cancelled
    Stop,     // stop the tween where it stands and go on
    Complete, // put the tween at its end and go on; throws only if the token was cancelled before
};

/// How values of a type lie between two others.
template<class T>
struct TweenMath
{
    static_assert(sizeof(T) % sizeof(float) == 0, "made of floats");
    using Floats = std::array<float, sizeof(T) / sizeof(float)>;

    static T Between(const T& from, const T& to, double at)
    {
        Floats floats = std::bit_cast<Floats>(from);
        const Floats ends = std::bit_cast<Floats>(to);
        for (std::size_t i = 0; i < floats.size(); ++i)
            floats[i] = static_cast<float>(floats[i] + (ends[i] - floats[i]) * at);
        return std::bit_cast<T>(floats);
    }
};
template<class T>
    requires std::is_arithmetic_v<T>
struct TweenMath<T>
{
    static T Between(T from, T to, double at)
    {
        const double value = from + (static_cast<double>(to) - from) * at;
        return static_cast<T>(std::is_integral_v<T> ? std::round(value) : value);
    }
};

/// A value on its way to another one:
///     Tween::Scale(*node, 1).SetEase(Ease::OutBack).SetDelay(0.1);
///     co_await Tween::To(*gauge, &Gauge::Value, &Gauge::SetValue, 1, 0.3);
/// It begins by itself, in the frame in which it was made, and ends with the object that it moves. Its start value is
/// read when it begins to move, after the delay. This is a handle: copies speak of the same tween, and the tween goes
/// on without any.
class Tween
{
public:
    static constexpr int Endless = -1;

    Tween() = default; // none; everything may be asked of it

    /// Any value of a node or component, by the methods (or functions that take the object) that get and set it.
    template<class Owner, class Get, class Set>
    static Tween To(Owner& owner, Get get, Set set,
                    std::type_identity_t<std::decay_t<std::invoke_result_t<Get, Owner&>>> to, double seconds);

    /// A value that stands nowhere but in a callback.
    template<class T>
    static Tween Value(Object& owner, T from, std::type_identity_t<T> to, double seconds,
                       std::type_identity_t<std::function<void(T)>> set);

    static Tween Position(Node& node, Vec2 to, double seconds);
    static Tween PositionX(Node& node, float to, double seconds);
    static Tween PositionY(Node& node, float to, double seconds);
    static Tween LocalPosition(Node& node, Vec2 to, double seconds);
    static Tween WorldPosition(Node& node, Vec2 to, double seconds);
    static Tween Scale(Node& node, float to, double seconds);
    static Tween Scale(Node& node, Vec3 to, double seconds);
    static Tween Size(Node& node, Vec2 to, double seconds);
    static Tween Rotation(Node& node, float toDegrees, double seconds);
    /// Swings towards `by` and back, `vibrato` times a second and ever less, and ends where it began. With an
    /// elasticity of 1 it swings as far to the other side, with 0 not at all.
    static Tween Punch(Node& node, Vec2 by, double seconds, int vibrato = 10, float elasticity = 1);

    Tween& SetEase(Ease ease);
    Tween& SetDelay(double seconds);
    /// So many rounds, or Endless. The delay comes once.
    Tween& SetLoops(int count, Loop loop = Loop::Restart);
    /// Game time, unless said otherwise. In a sequence, the sequence's time counts.
    Tween& SetTime(TimeKind kind);
    /// Also ends with this object.
    Tween& SetOwner(Object& owner);

    Tween& OnUpdate(std::function<void()> call);
    Tween& OnComplete(std::function<void()> call);
    /// However it ends.
    Tween& OnEnd(std::function<void()> call);

    bool IsActive() const;
    bool IsPlaying() const;

    void Pause();
    void Resume();
    /// Ends it where it stands.
    void Kill();
    /// Ends it at its target; an endless one at the end of its first round.
    void Complete();

    /// Ends every tween that belongs to the object.
    static void KillAll(Object& owner);

    /// Waits until it ends. A tween that was killed ends the wait normally.
    Task<> Wait(CancelToken token = {}, OnCancel reaction = OnCancel::Throw) const;
    Task<>::Wait operator co_await() const { return Wait().operator co_await(); }

    // For the engine: the step of a frame, and the end of everything.
    static void StepAll();
    static void CancelAll();

private:
    friend class Sequence;
    struct Target
    {
        virtual ~Target() = default;
        virtual void Begin() = 0;
        virtual void Show(double at) = 0;
    };
    struct State;

    Tween(Object* owner, std::unique_ptr<Target> target, double seconds);
    static std::vector<std::shared_ptr<State>>& Running();

    template<class T, class Owner, class Get, class Set>
    struct ValueTarget;

    std::shared_ptr<State> _state;
};

/// Tweens and calls in a row:
///     Sequence()
///         .Then(Tween::PositionY(*arrow, 10, 0.5))
///         .Pause(0.5)
///         .SetLoops(Tween::Endless, Loop::BackAndForth);
/// What is put into it no longer runs by itself. Say what it holds before how it runs.
class Sequence : public Tween
{
public:
    Sequence();

    Sequence& Then(Tween tween);
    /// Beginning with the one before.
    Sequence& Together(Tween tween);
    Sequence& Pause(double seconds);
    /// Called whenever the sequence passes here on its way forward.
    Sequence& Call(std::function<void()> call);

private:
    void Insert(double at, const Tween& tween);

    double _end = 0;
    double _lastStart = 0;
};

template<class T, class Owner, class Get, class Set>
struct Tween::ValueTarget final : Target
{
    ValueTarget(Owner& owner, Get get, Set set, T to)
        : owner(owner), get(std::move(get)), set(std::move(set)), to(std::move(to))
    {
    }
    void Begin() override { from = std::invoke(get, owner); }
    void Show(double at) override { std::invoke(set, owner, at == 1 ? to : TweenMath<T>::Between(from, to, at)); }

    Owner& owner; // the tween ends before it does
    Get get;
    Set set;
    T from{};
    const T to;
};

template<class Owner, class Get, class Set>
Tween Tween::To(Owner& owner, Get get, Set set,
                std::type_identity_t<std::decay_t<std::invoke_result_t<Get, Owner&>>> to, double seconds)
{
    using T = std::decay_t<std::invoke_result_t<Get, Owner&>>;
    return Tween(&owner, std::make_unique<ValueTarget<T, Owner, Get, Set>>(owner, std::move(get), std::move(set), to),
                 seconds);
}

template<class T>
Tween Tween::Value(Object& owner, T from, std::type_identity_t<T> to, double seconds,
                   std::type_identity_t<std::function<void(T)>> set)
{
    return To(
        owner, [from](Object&) { return from; }, [set = std::move(set)](Object&, const T& value) { set(value); }, to,
        seconds);
}

} // namespace engine

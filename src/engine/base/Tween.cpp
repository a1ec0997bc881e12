/*
 * Changes values step by step over time. Making a tween puts its shared state on one running list,
 * where StepAll advances it and drops it once it has ended. A step goes from Step through MoveTo,
 * which decides on the callbacks, and Show, which picks the round, to the target or to the parts
 * of a sequence. Parts leave the list and are stepped by their sequence instead, with its time
 * kind and its pauses.
 */
#include "engine/base/Tween.h"

#include "engine/base/Guarded.h"
#include "engine/base/Node.h"

#include <numbers>

namespace engine
{

namespace
{
// Lies below every real position, so that the first move to 0 counts as forwards and a call at the
// very start is made.
constexpr double Unseen = -1;
constexpr double Tolerance = 1e-6; // sixty steps of a sixtieth make a second
} // namespace

/// Positions are seconds since the start, delay included. A sequence moves its parts along, forwards and backwards.
struct Tween::State
{
    struct Part
    {
        double start;
        std::shared_ptr<State> tween;
    };

    double duration = 0; // of one round
    double delay = 0;
    int loops = 1;
    Loop loop = Loop::Restart;
    Ease ease = Ease::Default;
    TimeKind time = TimeKind::Game;

    std::unique_ptr<Target> target;
    std::function<void()> call;
    std::vector<Part> parts; // by their start

    Ptr<Object> owner;
    bool hasOwner = false;
    std::function<void()> onUpdate;
    std::function<void()> onComplete;
    std::function<void()> onEnd;
    std::optional<Completion<>> waiting;

    long madeIn = Clock::Frame();
    bool active = true;
    bool paused = false;
    bool inSequence = false;
    bool begun = false; // the start value is known
    double position = Unseen;
    int round = 0;
    double place = 0; // within the round

    bool IsOrphaned() const { return hasOwner && !owner; }

    double Total() const
    {
        // The delay comes once, before the first round: a delay of 1 and 3 rounds of 2 seconds
        // make 7.
        return loops == Endless ? std::numeric_limits<double>::infinity() : delay + duration * loops;
    }

    void MoveTo(double to)
    {
        const double total = Total();
        // Overshoot and rounding both land on the exact end, because the comparisons with the
        // total below and in Step are exact.
        if (to > total - Tolerance)
            to = total;
        const bool forwards = to > position;
        position = to;
        // During the delay only the position moves on; the target begins when the delay is over.
        if (IsOrphaned() || (to < delay && !begun))
            return;
        if (!std::exchange(begun, true) && target)
            target->Begin();
        Show(std::max(0.0, to - delay));
        if (call && forwards)
            call();
        if (onUpdate && active)
            onUpdate();
        if (onComplete && active && forwards && to == total)
            onComplete();
    }

    void Show(double seconds)
    {
        int now = 0;
        double inRound = 0;
        if (duration > 0)
        {
            now = static_cast<int>((seconds + Tolerance) / duration);
            // The end of the last round still belongs to it: with 3 rounds of 2 seconds, 6 gives
            // round 3, which is cut to 2 and shown at its full 2 seconds.
            if (loops != Endless)
                now = std::min(now, loops - 1);
            inRound = std::clamp(seconds - now * duration, 0.0, duration);
        }
        // Parts must pass through the end of each round, even when one step leaps over several, or
        // their last values and calls would be lost. A lone target can jump.
        if (!parts.empty())
            for (; round < now && active; ++round)
                FinishRound();
        round = now;
        GoTo(IsWayBack() ? duration - inRound : inRound);
        if (target)
            target->Show(Eased(ease, duration > 0 ? place / duration : 1));
    }

    bool IsWayBack() const { return loop == Loop::BackAndForth && round % 2 == 1; }

    void FinishRound()
    {
        GoTo(IsWayBack() ? 0 : duration);
        // Moving back to 0 takes the parts back to their beginnings before the next round.
        if (loop == Loop::Restart)
            GoTo(0);
        // A part that starts at 0 still stands at 0 here, and a move to 0 would not count as
        // forwards. Forgetting the positions lets its call run again.
        if (place == 0)
            for (const Part& part : parts)
                part.tween->position = Unseen;
    }

    /// Takes the parts along to another place of the round. Each begins where those before it left the values, so on
    /// the way back the last one goes first.
    void GoTo(double to)
    {
        const double from = std::exchange(place, to);
        if (to >= from)
        {
            for (const Part& part : parts)
            {
                // The parts are sorted, so all the others start later still. A callback may also
                // have ended the sequence.
                if (part.start > to + Tolerance || !active)
                    return;
                State& tween = *part.tween;
                const double inPart = std::clamp(to - part.start, 0.0, tween.Total());
                // A finished part stays at its total and so is not completed a second time.
                if (tween.active && inPart > tween.position)
                    tween.MoveTo(inPart);
            }
            return;
        }
        for (auto part = parts.rbegin(); part != parts.rend() && active; ++part)
        {
            State& tween = *part->tween;
            const double inPart = std::clamp(to - part->start, 0.0, tween.Total());
            if (tween.active && inPart < tween.position)
                tween.MoveTo(inPart);
            if (to < part->start)
                tween.position = Unseen;
        }
    }

    void Step()
    {
        if (IsOrphaned())
            return End();
        if (paused)
            return;
        // In its first frame it shows where it begins.
        const double seconds = madeIn == Clock::Frame() ? 0 : Clock::Delta(time);
        MoveTo(std::max(0.0, position) + seconds);
        if (position == Total())
            End();
    }

    void End()
    {
        // Cleared first, so that a callback which kills the tween again finds nothing left to do.
        if (!std::exchange(active, false))
            return;
        for (const Part& part : parts)
            part.tween->End();
        if (onEnd)
            Guarded("the end of a tween", onEnd);
        if (waiting)
            waiting->Set();
    }

    void Cancel()
    {
        // Unlike End, this runs no onEnd, and whoever waits gets Cancelled.
        active = false;
        for (const Part& part : parts)
            part.tween->Cancel();
        if (waiting)
            waiting->Cancel();
    }
};

std::vector<std::shared_ptr<Tween::State>>& Tween::Running()
{
    static std::vector<std::shared_ptr<State>> running;
    return running;
}

Tween::Tween(Object* owner, std::unique_ptr<Target> target, double seconds) : _state(std::make_shared<State>())
{
    _state->duration = std::max(0.0, seconds);
    _state->target = std::move(target);
    _state->owner = owner;
    _state->hasOwner = owner != nullptr;
    Running().push_back(_state);
}

Tween Tween::Position(Node& node, Vec2 to, double seconds)
{
    return To(node, &Node::Position, &Node::SetPosition, to, seconds);
}

Tween Tween::PositionX(Node& node, float to, double seconds)
{
    return To(node, [](Node& node) { return node.Position().x; }, &Node::SetX, to, seconds);
}

Tween Tween::PositionY(Node& node, float to, double seconds)
{
    return To(node, [](Node& node) { return node.Position().y; }, &Node::SetY, to, seconds);
}

Tween Tween::LocalPosition(Node& node, Vec2 to, double seconds)
{
    return To(node, &Node::LocalPosition, &Node::SetLocalPosition, to, seconds);
}

Tween Tween::WorldPosition(Node& node, Vec2 to, double seconds)
{
    return To(node, &Node::WorldPosition, &Node::SetWorldPosition, to, seconds);
}

Tween Tween::Scale(Node& node, float to, double seconds)
{
    return Scale(node, Vec3{to, to, 1}, seconds);
}

Tween Tween::Scale(Node& node, Vec3 to, double seconds)
{
    return To(node, &Node::Scale, [](Node& node, Vec3 scale) { node.SetScale(scale); }, to, seconds);
}

Tween Tween::Size(Node& node, Vec2 to, double seconds)
{
    return To(node, &Node::Size, &Node::SetSize, to, seconds);
}

Tween Tween::Rotation(Node& node, float toDegrees, double seconds)
{
    return To(node, &Node::Rotation, &Node::SetRotation, toDegrees, seconds);
}

Tween Tween::Punch(Node& node, Vec2 by, double seconds, int vibrato, float elasticity)
{
    // Each swing is half a sine wave, to one side and then to the other: a vibrato of 10 over 0.5
    // seconds gives 5. At 0.1 the offset is 0.9 of the push, at 0.3 it is 0.7 times the elasticity
    // to the other side, and at 1 it is zero again.
    const double swings = std::max(2.0, std::floor(vibrato * seconds));
    const auto swing = [&node, by, swings, elasticity, offset = Vec2()](double at) mutable
    {
        const auto out = static_cast<float>((1 - at) * std::sin(std::numbers::pi * swings * at));
        const Vec2 before = std::exchange(offset, by * (out < 0 ? out * elasticity : out));
        // Only the change of the offset is added, so that other movement of the node is kept.
        node.SetPosition(node.Position() + offset - before);
    };
    return Value<double>(node, 0, 1, seconds, swing).SetEase(Ease::Linear);
}

Tween& Tween::SetEase(Ease ease)
{
    _state->ease = ease;
    return *this;
}

Tween& Tween::SetDelay(double seconds)
{
    _state->delay = seconds;
    return *this;
}

Tween& Tween::SetLoops(int count, Loop loop)
{
    // An endless tween without a length would never reach its total. A sequence gets its length
    // from its parts, so they go in first.
    assert(count != Endless || _state->duration > 0);
    _state->loops = count;
    _state->loop = loop;
    return *this;
}

Tween& Tween::SetTime(TimeKind kind)
{
    _state->time = kind;
    return *this;
}

Tween& Tween::SetOwner(Object& owner)
{
    _state->owner = &owner;
    _state->hasOwner = true;
    return *this;
}

Tween& Tween::OnUpdate(std::function<void()> call)
{
    _state->onUpdate = std::move(call);
    return *this;
}

Tween& Tween::OnComplete(std::function<void()> call)
{
    _state->onComplete = std::move(call);
    return *this;
}

Tween& Tween::OnEnd(std::function<void()> call)
{
    _state->onEnd = std::move(call);
    return *this;
}

bool Tween::IsActive() const
{
    return _state && _state->active && !_state->IsOrphaned();
}

bool Tween::IsPlaying() const
{
    return IsActive() && !_state->paused;
}

void Tween::Pause()
{
    if (_state)
        _state->paused = true;
}

void Tween::Resume()
{
    if (_state)
        _state->paused = false;
}

void Tween::Kill()
{
    // The copy keeps the state alive while callbacks in End may drop this handle. The values stay
    // where they are.
    if (const auto state = _state)
        state->End();
}

void Tween::Complete()
{
    const auto state = _state;
    if (!state || !state->active)
        return;
    // Without an end to go to, the current round becomes the last one.
    if (state->loops == Endless)
        state->loops = state->round + 1;
    state->MoveTo(state->Total());
    state->End();
}

void Tween::KillAll(Object& owner)
{
    // A copy, because callbacks in End may make tweens and so grow the list.
    const auto running = Running();
    for (const auto& state : running)
        if (state->owner.Get() == &owner)
            state->End();
}

Task<> Tween::Wait(CancelToken token, OnCancel reaction) const
{
    Tween tween = *this;
    if (reaction != OnCancel::Stop)
        token.ThrowIfCancelled();
    if (!tween.IsActive())
        co_return;
    if (!tween._state->waiting)
        tween._state->waiting.emplace();
    const Completion<> end = *tween._state->waiting;
    const auto registration = token.OnCancel(
        [tween, reaction]() mutable
        {
            if (reaction == OnCancel::Complete)
                tween.Complete();
            else
                tween.Kill();
        });
    co_await end.Wait();
    // Killing the tween ends the wait in the ordinary way, so the cancellation has to be thrown
    // here.
    if (reaction == OnCancel::Throw)
        token.ThrowIfCancelled();
}

void Tween::StepAll()
{
    auto& running = Running();
    // What is made meanwhile has its first turn in the next frame.
    const std::size_t count = running.size();
    for (std::size_t i = 0; i < count; ++i)
    {
        const auto state = running[i];
        if (!state->active || state->inSequence)
            continue;
        if (!Guarded("a tween", [&] { state->Step(); }))
            state->End();
    }
    std::erase_if(running, [](const auto& state) { return !state->active || state->inSequence; });
}

void Tween::CancelAll()
{
    for (const auto& state : std::exchange(Running(), {}))
        state->Cancel();
}

Sequence::Sequence() : Tween(nullptr, nullptr, 0) {}

void Sequence::Insert(double at, const Tween& tween)
{
    const auto& part = tween._state;
    assert(part->loops != Endless);
    part->inSequence = true;
    auto& parts = _state->parts;
    // Parts with the same start keep the order in which they were added, and GoTo follows it.
    const auto behind = std::ranges::upper_bound(parts, at, {}, &State::Part::start);
    parts.insert(behind, {at, part});
    _lastStart = at;
    // Then with 2 seconds, Together with 3, Then again: the first two start at 0, the end becomes
    // 3 and the third starts there. The part's total is read now, so changing its delay or loops
    // later does not move the end.
    _end = std::max(_end, at + part->Total());
    _state->duration = _end;
}

Sequence& Sequence::Then(Tween tween)
{
    Insert(_end, tween);
    return *this;
}

Sequence& Sequence::Together(Tween tween)
{
    Insert(_lastStart, tween);
    return *this;
}

Sequence& Sequence::Pause(double seconds)
{
    _end += seconds;
    _state->duration = _end;
    return *this;
}

Sequence& Sequence::Call(std::function<void()> call)
{
    // Having no length, it leaves the end where it is. MoveTo makes the call whenever the sequence
    // passes it forwards.
    Tween moment(nullptr, nullptr, 0);
    moment._state->call = std::move(call);
    return Then(moment);
}

} // namespace engine

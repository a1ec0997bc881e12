/*
 * Plays keyframed states on nodes and on the fields of their components. Key and field texts are
 * parsed into tracks; starting a state binds those tracks, sets the time and shows the first
 * picture. StepAll then steps each animator in a shared list: Step takes at most one change of
 * state, and Advance moves the time, applies the tracks and publishes the events that fell due.
 * Event handlers may start another state or switch the animator off in the middle of a step, so
 * the stepping code checks for that after each event.
 */
#include "engine/base/Animator.h"

#include "engine/base/Clock.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Guarded.h"
#include "engine/base/Log.h"
#include "engine/base/Trim.h"

namespace engine
{

COMPONENT(Animator, SetTrigger)

namespace
{

constexpr float Rounding = 1e-5f; // sixty steps of a sixtieth make a second

// Holds plain pointers that Enabled adds and Disabled sets to null; StepAll removes the nulls
// after its pass.
std::vector<Animator*>& Running()
{
    static std::vector<Animator*> running;
    return running;
}

bool ParseValue(std::string_view text, std::array<float, 4>& value)
{
    if (text == "true" || text == "false")
    {
        value.fill(text == "true");
        return true;
    }
    if (const auto color = text.starts_with('#') ? Color::Parse(text) : std::nullopt)
    {
        value = {color->r, color->g, color->b, color->a};
        return true;
    }
    for (std::size_t count = 1; count <= value.size(); ++count)
        if (ParseNumbers(text, std::span(value).first(count)))
        {
            // A lone number fills all four places, so a scale of "2" becomes 2 on both axes.
            if (count == 1)
                value.fill(value[0]);
            return true;
        }
    return false;
}

// Reads "time: value" pieces split by ';', such as "0: 1; 0.5: 2". Times may repeat but not fall,
// because the lookups search by halves; two keys at one time make a jump. A trailing ';' is
// accepted, an empty piece between two others is not, and a text without keys fails.
bool ParseKeys(std::string_view text, std::vector<AnimationKeys::Key>& keys)
{
    keys.clear();
    while (!Trim(text).empty())
    {
        const auto end = text.find(';');
        const std::string_view piece = text.substr(0, end);
        text = end == std::string_view::npos ? std::string_view() : text.substr(end + 1);
        const auto colon = piece.find(':');
        AnimationKeys::Key key;
        if (colon == std::string_view::npos || !ParseNumbers(Trim(piece.substr(0, colon)), {&key.at, 1}) ||
            !ParseValue(Trim(piece.substr(colon + 1)), key.value) || (!keys.empty() && key.at < keys.back().at))
            return false;
        keys.push_back(key);
    }
    return !keys.empty();
}

/// How many floats a field is made of; 0 when it cannot be animated.
std::size_t FloatsIn(const FieldType& type)
{
    if (&type == &FieldTypeOf<Vec2>())
        return 2;
    if (&type == &FieldTypeOf<Vec3>())
        return 3;
    if (&type == &FieldTypeOf<Color>())
        return 4;
    return type.kind == FieldKind::Float ? 1 : 0;
}

bool ParseAnimatedField(std::string_view text, AnimatedField& into)
{
    // The position in this list is cast to the Kind, so the order here must match the enum.
    constexpr std::string_view own[] = {"offset", "scale", "rotation", "size", "active"};
    const auto dot = text.find('.');
    if (dot == std::string_view::npos)
    {
        const auto* found = std::ranges::find(own, text);
        into.kind = static_cast<AnimatedField::Kind>(found - own);
        return found != std::end(own);
    }
    into.kind = AnimatedField::OfComponent;
    into.component = ComponentClass::Find(text.substr(0, dot));
    if (!into.component || !into.component->create)
        return false;
    // The name is tried as written and then with a leading underscore, so "alpha" also finds a
    // field "_alpha".
    const std::string name(text.substr(dot + 1));
    into.field = into.component->Fields().Find(name);
    if (!into.field)
        into.field = into.component->Fields().Find("_" + name);
    if (!into.field)
        return false;
    // Lets through just the types WriteField can write.
    const FieldKind kind = into.field->type->kind;
    return kind == FieldKind::Int32 || kind == FieldKind::Bool || FloatsIn(*into.field->type) > 0;
}

/// True when that changed it.
template<class T>
bool Write(void* at, T value)
{
    return std::exchange(*static_cast<T*>(at), value) != value;
}

// Returns whether the field changed, which lets Apply skip the notice and the redraw. Whole
// numbers are rounded, so 1.6 is written as 2; float types are compared and copied as raw bytes
// from the front of the value.
bool WriteField(const RecordType::Field& field, Component& component, const std::array<float, 4>& value)
{
    void* at = field.In(&component);
    if (field.type->kind == FieldKind::Int32)
        return Write(at, static_cast<std::int32_t>(std::lround(value[0])));
    if (field.type->kind == FieldKind::Bool)
        return Write(at, value[0] != 0);
    const std::size_t size = FloatsIn(*field.type) * sizeof(float);
    if (std::memcmp(at, value.data(), size) == 0)
        return false;
    std::memcpy(at, value.data(), size);
    return true;
}

// Needs field.component to be set; callers make sure by testing field.field first.
Component* OwnerOf(const AnimatedField& field, const Node& node)
{
    const auto found = std::ranges::find_if(node.Components(), [&](const Component* component)
                                            { return field.component->IsInstance(*component); });
    return found == node.Components().end() ? nullptr : *found;
}

float LengthIn(const AnimationState& state)
{
    if (state.length > 0)
        return state.length;
    float length = 0;
    for (const AnimationTrack& track : state.tracks)
        if (!track.keys.keys.empty())
            length = std::max(length, track.keys.keys.back().at);
    for (const AnimationEvent& event : state.events)
        length = std::max(length, event.at);
    return length;
}

} // namespace

FieldType FieldTraits<AnimationKeys>::Make()
{
    return {.parse = [](void* at, std::string_view text)
            { return ParseKeys(text, static_cast<AnimationKeys*>(at)->keys); }};
}

FieldType FieldTraits<AnimatedField>::Make()
{
    return {.parse = [](void* at, std::string_view text)
            { return ParseAnimatedField(text, *static_cast<AnimatedField*>(at)); }};
}

// Gives the value of the last key reached, or of the first key when none is reached yet. There
// must be at least one key, which Show checks before asking.
const std::array<float, 4>& AnimationKeys::Before(float seconds) const
{
    const auto after = std::ranges::upper_bound(keys, seconds + Rounding, {}, &Key::at);
    return after == keys.begin() ? after->value : std::prev(after)->value;
}

std::array<float, 4> AnimationKeys::At(float seconds, Ease ease) const
{
    // The first key later than the time has a neighbour at or before it, so the divisor below is
    // above 0 even where keys share a time. With keys 0: 0 and 2: 10, time 0.5 is a quarter of the
    // way, 2.5 if the ease leaves that unchanged. Outside the keys the nearest end value holds.
    const auto after = std::ranges::upper_bound(keys, seconds, {}, &Key::at);
    if (after == keys.begin() || after == keys.end())
        return Before(seconds);
    const Key& before = *std::prev(after);
    const double way = Eased(ease, (seconds - before.at) / (after->at - before.at));
    std::array<float, 4> value;
    for (std::size_t i = 0; i < value.size(); ++i)
        value[i] = static_cast<float>(before.value[i] + (after->value[i] - before.value[i]) * way);
    return value;
}

// ---- What others ask of it ----

bool Animator::Play(std::string_view name, float from)
{
    // An unknown name leaves the present state playing.
    const auto state = std::ranges::find(states, name, &AnimationState::name);
    if (state == states.end())
    {
        LogWarning("{}: there is no animation {}", GetNode().Path(), name);
        return false;
    }
    Start(*state, from);
    return true;
}

void Animator::Replay(float from)
{
    if (_state)
        Start(*_state, from);
}

void Animator::SetTrigger(std::string name)
{
    // A trigger is kept once however often it is set, and waits until a change uses it, it is
    // reset or the node is hidden.
    if (std::ranges::find(_triggers, name) == _triggers.end())
        _triggers.push_back(std::move(name));
    _mayChange = true;
}

void Animator::ResetTrigger(std::string_view name)
{
    std::erase(_triggers, name);
}

void Animator::SetInt(const std::string& name, int value)
{
    _values[name] = value;
    _mayChange = true;
}

const std::string& Animator::CurrentState() const
{
    // Static, so that the returned reference stays valid when no state has started.
    static const std::string none;
    return _state ? _state->name : none;
}

float Animator::Length() const
{
    return _state ? LengthIn(*_state) : 0;
}

float Animator::LengthOf(std::string_view name) const
{
    const AnimationState* state = FindState(name);
    return state ? LengthIn(*state) : 0;
}

// Whole rounds plus the part of the present one: length 2, time 0.5 and one round done give 1.25.
// With length 0 the part counts as 1.
float Animator::NormalisedTime() const
{
    const float length = Length();
    return static_cast<float>(_rounds) + (length > 0 ? _time / length : 1);
}

const AnimationState* Animator::FindState(std::string_view name) const
{
    const auto found = std::ranges::find(states, name, &AnimationState::name);
    return found == states.end() ? nullptr : &*found;
}

void Animator::Check(std::vector<std::string>& problems) const
{
    const auto expect = [&](const std::string& state, const char* attribute)
    {
        if (!Has(state))
            problems.push_back(fmt::format("{}=\"{}\" names no state of the Animator", attribute, state));
    };
    for (const AnimationState& state : states)
    {
        // FindState returns the first match, so a later state of the same name finds another than
        // itself.
        if (FindState(state.name) != &state)
            problems.push_back(fmt::format("the Animator has two states \"{}\"", state.name));
        if (!state.next.empty())
            expect(state.next, "next");
        for (const AnimationTrack& track : state.tracks)
        {
            const Node& node = track.of ? *track.of : GetNode();
            if (track.field.field && !OwnerOf(track.field, node))
                problems.push_back(
                    fmt::format("animation {}: node {} has no {}", state.name, node.name, track.field.component->name));
        }
    }
    for (const AnimationChange& change : changes)
    {
        expect(change.to, "to");
        if (!change.in.empty())
            expect(change.in, "in");
    }
}

// ---- Its life ----

void Animator::Enabled()
{
    // Start clears the flag too, so a state played before this call is not replaced by the first
    // one.
    if (std::exchange(_startsAnew, false) && !states.empty())
        Start(states.front(), 0);
    Running().push_back(this);
}

void Animator::Disabled()
{
    // A hidden node begins anew when it is shown again; an animator that was switched off alone goes on.
    if (!GetNode().IsActiveInTree())
    {
        _startsAnew = true;
        _triggers.clear();
        _values.clear();
    }
    // The slot is emptied rather than erased, because StepAll may be walking the list by index
    // right now.
    std::ranges::replace(Running(), this, nullptr);
}

void Animator::StepAll()
{
    auto& running = Running();
    // What starts meanwhile shows its first picture at once and moves from the next frame on.
    const std::size_t count = running.size();
    // Goes by index because a step can enable other animators, and the growing list may move its
    // storage.
    for (std::size_t i = 0; i < count; ++i)
    {
        Animator* animator = running[i];
        if (!animator)
            continue;
        animator->Hold();
        GuardedIn(*animator, [animator] { animator->Step(); });
        animator->Release();
    }
    std::erase(running, nullptr);
}

// Takes from as a fraction of the length, held between 0 and 1. Bind must come first, since the
// search for the next event needs them sorted. Starting halfway into length 2 with events at 0.5,
// 1 and 1.5 makes the one at 1 next. Raising _starts tells a running TellEventsUntil that its
// state was replaced.
void Animator::Start(AnimationState& state, float from)
{
    Bind(state);
    const float length = LengthIn(state);
    _state = &state;
    _time = std::clamp(from, 0.f, 1.f) * length;
    _rounds = 0;
    _nextEvent = static_cast<std::size_t>(
        std::ranges::lower_bound(state.events, _time - Rounding, {}, &AnimationEvent::at) - state.events.begin());
    _ended = false;
    _startsAnew = false;
    _mayChange = true;
    _startedIn = Clock::Frame();
    ++_starts;
    Show();
}

void Animator::Bind(AnimationState& state)
{
    const auto first = state.events.begin();
    // An insertion sort by time that keeps events of equal time in their written order; a second
    // run changes nothing.
    for (auto event = first; event != state.events.end(); ++event)
        std::rotate(std::ranges::upper_bound(first, event, event->at, {}, &AnimationEvent::at), event, event + 1);
    for (AnimationTrack& track : state.tracks)
    {
        if (!track.of)
            track.of = &GetNode();
        if (!track.field.field || track.component)
            continue;
        // The owner is looked up once and kept. If none is found, Apply passes over this track
        // while the others play.
        track.component = OwnerOf(track.field, *track.of);
        if (!track.component)
            LogError("animation {}: {} has no {}", state.name, track.of->Path(), track.field.component->name);
    }
}

void Animator::Step()
{
    if (!_state)
        return;
    // Comes before the test for _ended, since a change can lead out of a finished state.
    if (std::exchange(_mayChange, false))
        TakeChange();
    if (_ended)
        return;
    const TimeKind kind = realTime ? TimeKind::Real : TimeKind::Game;
    // In the frame of its start a state advances by 0, which still tells the events due at its
    // starting time.
    Advance(_startedIn == Clock::Frame() ? 0 : Clock::Delta(kind) * speed);
}

// Takes the first change in list order that fits. Start sets _mayChange again, so a change that
// follows from the new state is looked for in the next step.
void Animator::TakeChange()
{
    for (const AnimationChange& change : changes)
    {
        if (!change.in.empty() && change.in != _state->name)
            continue;
        const auto trigger = std::ranges::find(_triggers, change.trigger);
        if (!change.trigger.empty() && trigger == _triggers.end())
            continue;
        // Without this, a change that needs no trigger would restart its own state on each step.
        if (change.trigger.empty() && change.to == _state->name)
            continue;
        if (!Holds(change.when))
            continue;
        // Used up only once the condition holds as well; until then the trigger stays waiting.
        if (!change.trigger.empty())
            _triggers.erase(trigger);
        Play(change.to);
        return;
    }
}

// Understands "name", "!name" and "name=3"; an empty condition holds. A value that was not set
// counts as 0, so "name=0" holds from the beginning, and an unreadable number makes the condition
// fail.
bool Animator::Holds(std::string_view condition) const
{
    if (condition.empty())
        return true;
    const bool negated = condition.starts_with('!');
    const auto equals = condition.find('=');
    // The flag serves as 0 or 1 to skip the '!'. Without '=' the count is still huge, and substr
    // stops at the end of the text.
    const auto value = _values.find(Trim(condition.substr(negated, equals - negated)));
    const int present = value == _values.end() ? 0 : value->second;
    if (equals == std::string_view::npos)
        return (present != 0) != negated;
    int wanted = 0;
    return ParseField(FieldTypeOf<int>(), Trim(condition.substr(equals + 1)), &wanted) && present == wanted;
}

void Animator::Advance(float seconds)
{
    const float length = LengthIn(*_state);
    _time += seconds;
    const bool atEnd = _time >= length - Rounding;
    if (_state->loop && atEnd && length > 0)
    {
        // With length 1, a time of 1.2 is one round and leaves 0.2. The rest of the old round's
        // events are told before the wrap. A step over several rounds counts them all but tells
        // the skipped ones' events no extra time.
        const float rounds = std::floor((_time + Rounding) / length);
        if (!TellEventsUntil(length))
            return;
        _nextEvent = 0;
        _rounds += static_cast<int>(rounds);
        // Rounding can count a round just before its end, which would leave a time slightly below
        // 0.
        _time = std::max(0.f, _time - rounds * length);
    }
    else if (atEnd)
        _time = length;
    // The picture comes before the events, so handlers find the nodes as they are at this time.
    Show();
    if (!TellEventsUntil(_time) || !atEnd || _state->loop)
        return;
    // Set before Play, whose Start clears it again; if the next state is unknown, this one stays
    // ended.
    _ended = true;
    if (!_state->next.empty())
        Play(_state->next);
}

// Returns false when a handler started a state or switched the animator off; the caller must then
// stop, as _state and _time may belong to something else.
bool Animator::TellEventsUntil(float time)
{
    const int starts = _starts;
    while (_nextEvent < _state->events.size() && _state->events[_nextEvent].at <= time + Rounding)
    {
        // The index moves on before the handler runs, because a Start inside it sets _nextEvent
        // anew.
        const Event<> call = _state->events[_nextEvent++].call;
        call.Publish();
        if (starts != _starts || !IsActiveAndEnabled())
            return false;
    }
    return true;
}

// Flags take the last key reached, since there is nothing between on and off; other fields are
// blended.
void Animator::Show()
{
    for (AnimationTrack& track : _state->tracks)
        if (track.of && !track.keys.keys.empty())
            Apply(track, track.field.IsFlag() ? track.keys.Before(_time) : track.keys.At(_time, track.ease));
}

void Animator::Apply(AnimationTrack& track, const std::array<float, 4>& value)
{
    Node& node = *track.of;
    switch (track.field.kind)
    {
    case AnimatedField::Offset:
    {
        // Moves by the difference, so that whoever places the node meanwhile is not overruled.
        auto known = std::ranges::find(_offsets, &node, [](const auto& entry) { return entry.first.Get(); });
        if (known == _offsets.end())
            known = _offsets.insert(known, {&node, Vec2()});
        // The y of the keys counts opposite to that of the node's position, so "3 5" moves by (3,
        // -5).
        const Vec2 offset{value[0], -value[1]};
        // Going from offset 10 to 15 adds 5 to wherever the node is now. The entry outlasts a
        // change of state, so a new state's offset replaces the old one instead of adding to it.
        node.SetPosition(node.Position() + offset - std::exchange(known->second, offset));
        break;
    }
    case AnimatedField::Scale:
        node.SetScale({value[0], value[1], 1});
        break;
    case AnimatedField::Rotation:
        node.SetRotation(value[0]);
        break;
    case AnimatedField::Size:
        node.SetSize({value[0], value[1]});
        break;
    case AnimatedField::Active:
        node.SetActive(value[0] != 0);
        break;
    case AnimatedField::OfComponent:
        if (!track.component || !WriteField(*track.field.field, *track.component, value))
            break;
        // Components that implement Animated are told the address of the field, after it was
        // written and only if its value changed.
        if (auto* animated = dynamic_cast<Animated*>(track.component.Get()))
            animated->FieldAnimated(track.field.field->In(track.component.Get()));
        Redraw();
        break;
    }
}

} // namespace engine

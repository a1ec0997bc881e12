#pragma once

#include "engine/base/Component.h"
#include "engine/base/ComponentHooks.h"
#include "engine/base/Ease.h"
#include "engine/base/Node.h"

namespace engine
{

class ComponentClass;

/// Values at moments: "0: 100 0; 0.3: 0 0". A value is up to four numbers (one alone stands for all), a colour, or
/// true or false.
struct AnimationKeys
{
    struct Key
    {
        float at = 0; // seconds
        std::array<float, 4> value{};
    };
    std::vector<Key> keys;

    /// The value of the last key before it, for what knows nothing in between.
    const std::array<float, 4>& Before(float seconds) const;
    std::array<float, 4> At(float seconds, Ease ease) const;
};

/// What a track changes: one of the node's own properties, or a field of one of its components: "CanvasGroup.alpha".
struct AnimatedField
{
    enum Kind
    {
        Offset, // how far from its place, to the right and downwards
        Scale,
        Rotation, // degrees
        Size,
        Active, // true or false
        OfComponent,
    };
    Kind kind = Offset;
    const ComponentClass* component = nullptr;
    const RecordType::Field* field = nullptr;

    bool IsFlag() const { return kind == Active || (field && field->type->kind == FieldKind::Bool); }
};

template<>
struct FieldTraits<AnimationKeys>
{
    static FieldType Make();
};
template<>
struct FieldTraits<AnimatedField>
{
    static FieldType Make();
};

struct AnimationTrack : Record
{
    OptionalPtr<Node> of; // the animator's own node if it says nothing
    AnimatedField field;
    AnimationKeys keys;
    Ease ease = Ease::InOutSine; // from key to key
    FIELDS(Record, of, field, keys, ease)

    Ptr<Component> component; // the one that has the field, found when the state starts
};

struct AnimationEvent : Record
{
    float at = 0;
    Event<> call; // "CustomCallback(SkillHit)", bound as a button's click is
    FIELDS(Record, at, call)
};

struct AnimationState : Record
{
    std::string name;
    float length = 0; // seconds; up to the last key or event if it says nothing
    bool loop = false;
    std::string next; // the state that follows its end; else it stays there
    std::vector<AnimationTrack> tracks;
    std::vector<AnimationEvent> events;
    FIELDS(Record, name, length, loop, next, tracks, events)
};

/// A way from one state to another, taken as soon as all that it names is so.
struct AnimationChange : Record
{
    std::string in; // any state if it says nothing
    std::string to;
    std::string trigger; // used up by the change
    std::string when;    // "end", "!end" or "evolutionNum=3"
    FIELDS(Record, in, to, trigger, when)
};

/// Plays keyframed states, which stand in the layout:
///
///     <Animator>
///       <states>
///         <item name="show" next="shine">
///           <tracks>
///             <item of="Title" field="offset" keys="0: 0 -40; 0.3: 0 0" ease="OutBack"/>
///             <item of="Title" field="CanvasGroup.alpha" keys="0: 0; 0.2: 1"/>
///           </tracks>
///           <events><item at="0.1" call="PlaySeByName(se_up)"/></events>
///         </item>
///         <item name="shine" loop="true"> ... </item>
///       </states>
///       <changes><item in="shine" trigger="hide" to="leave"/></changes>
///     </Animator>
///
/// An animation that several layouts share is a file of its own with <Animator> as its root, put in by <use>. The first
/// state starts whenever the node becomes active. A disabled animator holds its picture.
class Animator final : public Component, public SelfChecking
{
public:
    std::vector<AnimationState> states;
    std::vector<AnimationChange> changes;
    float speed = 1;
    bool realTime = false;
    FIELDS(Component, states, changes, speed, realTime)

    /// Starts a state at a part of its length, from 0 to 1. Events from there on are told. False when there is no such
    /// state.
    bool Play(std::string_view state, float from = 0);
    /// The current state again, or at its end.
    void Replay(float from = 0);

    /// Waits for a change that names it.
    void SetTrigger(std::string name);
    void ResetTrigger(std::string_view name);
    void SetInt(const std::string& name, int value);
    void SetBool(const std::string& name, bool value) { SetInt(name, value); }

    bool Has(std::string_view state) const { return FindState(state); }
    /// Empty when there are no states.
    const std::string& CurrentState() const;
    /// In seconds at speed 1; 0 when there is no such state.
    float Length() const;
    float LengthOf(std::string_view state) const;
    /// 1 at the end; a state that loops counts on.
    float NormalisedTime() const;

    void Check(std::vector<std::string>& problems) const override;

    // For the engine's step.
    static void StepAll();

private:
    void Enabled() override;
    void Disabled() override;

    const AnimationState* FindState(std::string_view name) const;
    void Start(AnimationState& state, float from);
    void Bind(AnimationState& state);
    void Step();
    void TakeChange();
    bool Holds(std::string_view condition) const;
    void Advance(float seconds);
    /// False when one of the calls started something else.
    bool TellEventsUntil(float time);
    void Show();
    void Apply(AnimationTrack& track, const std::array<float, 4>& value);

    AnimationState* _state = nullptr;
    float _time = 0;
    int _rounds = 0;
    std::size_t _nextEvent = 0;
    bool _ended = false;
    bool _startsAnew = true;
    bool _mayChange = false;
    long _startedIn = 0;
    int _starts = 0;
    std::vector<std::string> _triggers;
    std::map<std::string, int, std::less<>> _values;
    std::vector<std::pair<Ptr<Node>, Vec2>> _offsets; // how far the nodes are from their places now
};

} // namespace engine

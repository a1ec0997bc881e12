#pragma once

#include "core/statemachine/State.h"

class StateMachine;

/// A way out of a state. It is satisfied when its test passes or when it was forced by its id.
struct BaseCondition
{
    std::string TransitionId;
    BaseNode* NextNode = nullptr;
    std::function<bool()> ConditionCheckCallback; // without one only force satisfies it
    bool isNegative = false;                      // satisfied when the test fails
    bool isForceTransition = false;

    bool IsSatisfied() const;
};

/// A state's place in the graph.
class BaseNode
{
public:
    /// The machine keeps the state's memory; without a component the state does nothing.
    BaseNode(StateMachine& machine, std::string id, BaseStateComponent* state);
    ~BaseNode();
    BaseNode(const BaseNode&) = delete;
    BaseNode& operator=(const BaseNode&) = delete;

    const std::string& Id() const { return _id; }
    StateMachine& Machine() const { return _machine; }

    /// False, and nothing added, when the node has a condition of that transition already.
    bool TryAddCondition(BaseCondition condition);
    BaseCondition* GetCondition(std::string_view id);

private:
    friend class StateMachine;

    IState& State() { return _component ? static_cast<IState&>(*_component) : _pass; }
    /// The first one that is satisfied, in the order of adding; null when none is.
    const BaseCondition* CheckCondition() const;

    StateMachine& _machine;
    std::string _id;
    BaseStateComponent* _component;
    BaseState _pass;
    std::vector<BaseCondition> _conditions;
    CancelSource _entry; // of the present entry
};

/// Runs a graph of states, one at a time. A state is entered, then updated once per frame until a transition is
/// satisfied, then left; the next one is entered in the same frame.
///
/// Its memory stays until the run has ended, so end it by Stop() and Release().
class StateMachine final : public Object
{
public:
    enum class State : int
    {
        STOP = 0,
        START = 1,
        PAUSE = 2, // the present state is no longer updated
    };

    BaseNode& AddNode(std::string id, BaseStateComponent* state);
    /// The first node of that id; null when there is none.
    BaseNode* FindNode(std::string_view id) const;

    void SetEntryNode(BaseNode& node) { _entryNode = &node; }
    bool HasEntryNode() const { return _entryNode != nullptr; }

    State CurrentState() const { return _currentState; }
    /// The state that runs now or ran last.
    const BaseNode* CurrentNode() const { return _currentNode; }

    /// Begins where the last run ended, or at the entry after a Stop. Only while nothing runs.
    void Start();

    /// Leaves the present state by the transition of that id, after what it does at this moment. A trigger that comes
    /// while the machine is stopped or paused, or that the state does not know, is lost.
    void TriggerNextTransition(std::string_view transitionId);

    /// The run ends at the present state's next wait, at the latest in the next frame; only then Start works again.
    void Stop();
    void Pause();
    void Resume();

private:
    ~StateMachine() override = default;

    Task<> Run();
    Task<BaseNode*> RunNode(BaseNode& node);

    std::vector<std::unique_ptr<BaseNode>> _nodes;
    BaseNode* _entryNode = nullptr;
    BaseNode* _currentNode = nullptr;
    State _currentState = State::STOP;
};

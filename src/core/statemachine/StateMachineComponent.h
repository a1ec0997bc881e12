#pragma once

#include "core/statemachine/State.h"

class StateMachine;

struct GraphState : Record
{
    std::string id;
    Ptr<BaseStateComponent> stateComponent; // without one the state does nothing
    FIELDS(Record, id, stateComponent)
};

struct GraphTransition : Record
{
    std::string id; // also the name by which it is forced
    std::string originStateID;
    std::string targetStateID;
    std::string conditionMethodName; // "ComponentType/Method" on this node; "None" or empty is a test that always fails
    bool isNegative = false;         // taken when the test fails
    FIELDS(Record, id, originStateID, targetStateID, conditionMethodName, isNegative)
};

struct Graph : Record
{
    std::vector<GraphState> states;
    std::vector<GraphTransition> transitions; // of two that are satisfied the earlier one is taken
    std::string entryState;
    FIELDS(Record, states, transitions, entryState)
};

/// A state machine that a layout describes. It pauses while the component is inactive and stops with it.
class StateMachineComponent : public Component
{
public:
    Graph graph;
    bool playOnEnable = true;
    FIELDS(Component, graph, playOnEnable)

    /// Once the component was created.
    StateMachine& GetStateMachine() const { return *_stateMachine; }

protected:
    ~StateMachineComponent() override;
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Destroyed() override;

private:
    std::function<bool()> CreateConditionFunc(const GraphTransition& transition) const;

    StateMachine* _stateMachine = nullptr;
};

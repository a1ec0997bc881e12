#include "core/statemachine/StateMachineComponent.h"

#include "core/statemachine/StateMachine.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Log.h"
#include "engine/base/Node.h"

#include <stdexcept>

COMPONENT(BaseStateComponent)
COMPONENT(StateMachineComponent)

StateMachineComponent::~StateMachineComponent()
{
    if (_stateMachine)
        _stateMachine->Release();
}

void StateMachineComponent::Created()
{
    _stateMachine = new StateMachine;
    if (graph.entryState.empty())
    {
        LogError("Entry state ID not set");
        return;
    }
    for (const GraphState& state : graph.states)
        _stateMachine->AddNode(state.id, state.stateComponent);
    for (const GraphTransition& transition : graph.transitions)
    {
        BaseNode* origin = _stateMachine->FindNode(transition.originStateID);
        BaseNode* target = _stateMachine->FindNode(transition.targetStateID);
        if (origin && target)
            origin->TryAddCondition({.TransitionId = transition.id,
                                     .NextNode = target,
                                     .ConditionCheckCallback = CreateConditionFunc(transition),
                                     .isNegative = transition.isNegative});
    }
    if (BaseNode* entry = _stateMachine->FindNode(graph.entryState))
        _stateMachine->SetEntryNode(*entry);
    else
        LogError("Entry state ID node is not found");
}

std::function<bool()> StateMachineComponent::CreateConditionFunc(const GraphTransition& transition) const
{
    const auto never = [] { return false; };
    const std::string_view name = transition.conditionMethodName;
    if (name.empty() || name == "None")
        return never;

    const std::size_t slash = name.find('/');
    const ComponentClass* type = ComponentClass::Find(name.substr(0, slash));
    const auto& components = GetNode().Components();
    const auto component =
        std::ranges::find_if(components, [&](const Component* one) { return type && type->IsInstance(*one); });
    if (slash == std::string_view::npos || component == components.end())
        throw std::runtime_error(fmt::format("transition {}: {} names no component here", transition.id, name));

    const ComponentMethod* test = ComponentClass::FindMethod(**component, name.substr(slash + 1));
    if (!test)
    {
        LogError("transition {}: there is no test {}", transition.id, name);
        return never;
    }
    return [component = Ptr<Component>(*component), test] { return component && test->call(*component, {}); };
}

void StateMachineComponent::Enabled()
{
    if (!_stateMachine->HasEntryNode())
        return;
    if (_stateMachine->CurrentState() == StateMachine::State::PAUSE)
        _stateMachine->Resume();
    else if (playOnEnable)
        _stateMachine->Start();
}

void StateMachineComponent::Disabled()
{
    _stateMachine->Pause();
}

void StateMachineComponent::Destroyed()
{
    _stateMachine->Stop();
}

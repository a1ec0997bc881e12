#include "core/statemachine/StateMachine.h"

#include "engine/base/Log.h"
#include "engine/base/Wait.h"

bool BaseCondition::IsSatisfied() const
{
    return isForceTransition || (ConditionCheckCallback && ConditionCheckCallback() != isNegative);
}

BaseNode::BaseNode(StateMachine& machine, std::string id, BaseStateComponent* state)
    : _machine(machine), _id(std::move(id)), _component(state)
{
    if (_component)
        _component->Hold();
}

BaseNode::~BaseNode()
{
    if (_component)
        _component->Release();
}

bool BaseNode::TryAddCondition(BaseCondition condition)
{
    if (GetCondition(condition.TransitionId))
        return false;
    _conditions.push_back(std::move(condition));
    return true;
}

BaseCondition* BaseNode::GetCondition(std::string_view id)
{
    const auto found = std::ranges::find(_conditions, id, &BaseCondition::TransitionId);
    return found == _conditions.end() ? nullptr : &*found;
}

const BaseCondition* BaseNode::CheckCondition() const
{
    const auto found = std::ranges::find_if(_conditions, &BaseCondition::IsSatisfied);
    return found == _conditions.end() ? nullptr : &*found;
}

BaseNode& StateMachine::AddNode(std::string id, BaseStateComponent* state)
{
    return *_nodes.emplace_back(std::make_unique<BaseNode>(*this, std::move(id), state));
}

BaseNode* StateMachine::FindNode(std::string_view id) const
{
    for (const auto& node : _nodes)
        if (node->Id() == id)
            return node.get();
    return nullptr;
}

void StateMachine::Start()
{
    if (_currentState != State::STOP)
        return;
    if (!_currentNode)
        _currentNode = _entryNode;
    if (!_currentNode)
        return;
    _currentState = State::START;
    Run().Forget();
}

Task<> StateMachine::Run()
{
    try
    {
        while (true)
            _currentNode = co_await RunNode(*_currentNode);
    }
    catch (const Cancelled&)
    {
    }
    catch (const std::exception& failure)
    {
        LogError("state {} failed: {}", _currentNode->Id(), failure.what());
    }
    _currentState = State::STOP;
}

Task<BaseNode*> StateMachine::RunNode(BaseNode& node)
{
    node._entry.Cancel(); // ends what the last entry has left behind
    node._entry = CancelSource();
    const CancelToken token = node._entry.Token();
    for (BaseCondition& condition : node._conditions)
        condition.isForceTransition = false;

    IState& state = node.State();
    state.Init(node);
    co_await state.OnEnter(token);
    token.ThrowIfCancelled(); // the state may not have heeded it
    const BaseCondition* satisfied = node.CheckCondition();
    while (!satisfied)
    {
        do
            co_await NextFrame(token);
        while (_currentState == State::PAUSE);
        co_await state.OnUpdate(token);
        token.ThrowIfCancelled();
        satisfied = node.CheckCondition();
    }
    BaseNode* next = satisfied->NextNode;
    co_await state.OnExit(token);
    token.ThrowIfCancelled();
    co_return next;
}

void StateMachine::TriggerNextTransition(std::string_view transitionId)
{
    if (_currentState != State::START)
        return;
    if (BaseCondition* condition = _currentNode->GetCondition(transitionId))
        condition->isForceTransition = true;
}

void StateMachine::Stop()
{
    if (_currentState == State::STOP)
        return;
    BaseNode* stopped = std::exchange(_currentNode, _entryNode);
    stopped->_entry.Cancel();
}

void StateMachine::Pause()
{
    if (_currentState == State::START)
        _currentState = State::PAUSE;
}

void StateMachine::Resume()
{
    if (_currentState == State::PAUSE)
        _currentState = State::START;
}

/*
 * Builds the battle's state graph from phase components and steers it from outside. Created lays
 * out states and transitions, SetBattle hands over the battle, and Start passes it to the phases
 * before the machine runs. That order matters, since the phases reach the model through this
 * pointer. From then on they trigger their own transitions, while StartTurn and Retire do so for
 * the player.
 */
#include "battle/phases/QuestInGameStateMachineComponent.h"

#include "battle/Battle.h"
#include "battle/phases/InGameAttackState.h"
#include "battle/phases/InGameEndState.h"
#include "battle/phases/InGameSelectState.h"
#include "battle/phases/InGameStartState.h"
#include "battle/phases/InGameTurnEndState.h"
#include "battle/phases/InGameTurnStartState.h"
#include "core/statemachine/StateMachine.h"

COMPONENT(QuestInGameStateMachineComponent, StartTurn)

using State = BaseInGameState;

void QuestInGameStateMachineComponent::Created()
{
    AddPhase<InGameStartState>("Start", {{State::StartEnd, "TurnStart"}});
    AddPhase<InGameTurnStartState>("TurnStart", {{State::ToSelect, "Select"}});
    AddPhase<InGameSelectState>("Select", {{State::Retire, "End"}, {State::ToAttack, "Attack"}});
    AddPhase<InGameAttackState>("Attack", {{State::ToTurnEnd, "TurnEnd"}});
    AddPhase<InGameTurnEndState>("TurnEnd", {{State::ToTurnStart, "TurnStart"}, {State::ToEnd, "End"}});
    AddPhase<InGameEndState>("End", {});
    graph.entryState = "Start";
    // The machine must wait for Start, as the phases have no battle before it.
    playOnEnable = false;
    StateMachineComponent::Created();
}

template<class Phase>
void QuestInGameStateMachineComponent::AddPhase(const char* id,
                                                std::initializer_list<std::pair<const char*, const char*>> waysOut)
{
    Phase& phase = GetNode().Add<Phase>();
    _phases.emplace_back(&phase);
    graph.states.push_back({.id = id, .stateComponent = &phase});
    // The trigger's name becomes the transition's id, and the target is a state id that must match
    // one given to AddPhase.
    for (const auto& [trigger, target] : waysOut)
        graph.transitions.push_back({.id = trigger, .originStateID = id, .targetStateID = target});
}

void QuestInGameStateMachineComponent::Destroyed()
{
    StateMachineComponent::Destroyed();
    // Null when the component ends before SetBattle was called.
    if (_battle)
        _battle->Close();
}

void QuestInGameStateMachineComponent::SetBattle(std::shared_ptr<Battle> battle)
{
    assert(!_battle);
    _battle = std::move(battle);
}

void QuestInGameStateMachineComponent::Start()
{
    assert(_battle);
    // Must come before the machine starts, because the entry phase uses its battle at once.
    for (const auto& phase : _phases)
        phase->battle = _battle;
    GetStateMachine().Start();
}

void QuestInGameStateMachineComponent::StartTurn()
{
    GetStateMachine().TriggerNextTransition(State::ToAttack);
}

void QuestInGameStateMachineComponent::Retire()
{
    if (!_battle || !_battle->isTargetingEnabled) // the selection is not open
        return;
    // Set before the transition, so that the end phase finds the outcome in the model.
    _battle->model.isBattleEnd = _battle->model.isRetire = true;
    GetStateMachine().TriggerNextTransition(State::Retire);
}

/*
 * Gives phases their battle's model and passes transition names to the state machine; `battle`
 * must be set before.
 */
#include "battle/phases/BaseInGameState.h"

#include "battle/Battle.h"
#include "core/statemachine/StateMachine.h"

QuestInGameModelManager& BaseInGameState::model() const
{
    return battle->model;
}

void BaseInGameState::Trigger(const char* transition) const
{
    baseNode->Machine().TriggerNextTransition(transition);
}

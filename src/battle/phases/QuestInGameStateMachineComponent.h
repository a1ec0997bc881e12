#pragma once

#include "core/statemachine/StateMachineComponent.h"

class BaseInGameState;
class Battle;

/// Takes a battle through its phases:
///
///     start -> turn start -> selection -> attack -> turn end -> turn start ... or end
///                            selection -> end, when the player retires
///
/// The battle is closed when this component ends.
class QuestInGameStateMachineComponent : public StateMachineComponent
{
public:
    /// As soon as there is a battle, so that it is closed even when it never starts.
    void SetBattle(std::shared_ptr<Battle> battle);
    void Start();

    /// What the player can do during the selection; at other times they do nothing.
    void StartTurn();
    void Retire();

protected:
    void Created() override;
    void Destroyed() override;

private:
    template<class Phase>
    void AddPhase(const char* id, std::initializer_list<std::pair<const char*, const char*>> waysOut);

    std::shared_ptr<Battle> _battle;
    std::vector<Ptr<BaseInGameState>> _phases;
};

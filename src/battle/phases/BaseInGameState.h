#pragma once

#include "core/statemachine/State.h"

class Battle;
class QuestInGameModelManager;

/// A phase of a battle. It does its work when it is entered, and then names the way out.
class BaseInGameState : public BaseStateComponent
{
public:
    static constexpr const char* StartEnd = "StartEnd";
    static constexpr const char* ToSelect = "ToSelect";
    static constexpr const char* ToAttack = "ToAttack";
    static constexpr const char* ToTurnEnd = "ToTurnEnd";
    static constexpr const char* ToTurnStart = "ToTurnStart";
    static constexpr const char* ToEnd = "ToEnd";
    static constexpr const char* Retire = "Retire";

    std::shared_ptr<Battle> battle;

protected:
    QuestInGameModelManager& model() const;
    void Trigger(const char* transition) const;
};

#pragma once

#include "battle/phases/BaseInGameState.h"

class ActiveSkill;
class CardData;

/// Waits while the player chooses each card's action, or chooses by itself on auto play.
class InGameSelectState final : public BaseInGameState
{
public:
    Task<> OnEnter(CancelToken ct) override;
    Task<> OnUpdate(CancelToken ct) override;
    Task<> OnExit(CancelToken ct) override;

private:
    void ExecuteAutoPlay();
    int ChooseSkill(CardData& card) const;
    bool CheckTargetsAvailable(CardData& owner, const ActiveSkill& skill) const;
};

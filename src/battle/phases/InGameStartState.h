/*
 * Declares the phase that shows the cards before the first turn.
 */
#pragma once

#include "battle/phases/BaseInGameState.h"

/// Opens the battle.
class InGameStartState final : public BaseInGameState
{
public:
    Task<> OnEnter(CancelToken ct) override;
};

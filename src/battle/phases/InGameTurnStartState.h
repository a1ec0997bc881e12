#pragma once

#include "battle/phases/BaseInGameState.h"

/// Opens a turn: SP, the passive skills that are due, and what the first enemy has to say.
class InGameTurnStartState final : public BaseInGameState
{
public:
    Task<> OnEnter(CancelToken ct) override;

private:
    void RecoverySp();
    Task<> ProcessShowMessages();
};

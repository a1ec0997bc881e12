#pragma once

#include "battle/phases/BaseInGameState.h"

/// Tells the server the outcome while a win is celebrated, and lets the page leave.
class InGameEndState final : public BaseInGameState
{
public:
    Task<> OnEnter(CancelToken ct) override;
};

#pragma once

#include "battle/phases/BaseInGameState.h"

struct VisualEffectQueueData;

/// Closes a turn: statuses act and count down, enemies change their phase, and the battle may be decided.
class InGameTurnEndState final : public BaseInGameState
{
public:
    Task<> OnEnter(CancelToken ct) override;
    Task<> OnExit(CancelToken ct) override;

private:
    Task<> CheckStopper(CancelToken ct);
    Task<> ProcessTurnEnd(int groupId);
    Task<> ProcessVisualEffectQueue(std::vector<VisualEffectQueueData> queue);
};

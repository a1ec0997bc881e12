/*
 * Turns HP into a share of the gauge, sets it at once or with motion, and waits for the motion to
 * end.
 */
#pragma once

#include "battleview/units/Pace.h"
#include "controls/gauge/CommonGauge.h"
#include "engine/base/Wait.h"

/// Ends when both bars of the gauge are there.
inline Task<> ShowHpOnGauge(Ptr<CommonGauge> gauge, int hp, int maxHp, Pace pace, CancelToken ct)
{
    // A maximum of 0 counts as 1, which keeps the division defined.
    const float fraction = static_cast<float>(hp) / static_cast<float>(std::max(1, maxHp));
    if (pace == Pace::AtOnce)
        co_return gauge->SetValueAtOnce(fraction);
    gauge->SetValueAndPlayDelayAnimation(fraction);
    co_await Until([gauge] { return !gauge->IsAnimating(); }, std::move(ct));
}

#pragma once

#include "controls/gauge/CommonGauge.h"
#include "engine/base/Wait.h"

/// What a status unit is asked to show: the value, or what it shows changed by that.
inline int RequestedValue(int shown, int value, bool relative)
{
    using Limits = std::numeric_limits<int>;
    return relative ? int(std::clamp<std::int64_t>(std::int64_t(shown) + value, Limits::min(), Limits::max())) : value;
}

/// Ends when both bars of the gauge are there.
inline Task<> ShowHpOnGauge(Ptr<CommonGauge> gauge, int hp, int maxHp, bool immediate, CancelToken ct)
{
    const float fraction = static_cast<float>(hp) / static_cast<float>(std::max(1, maxHp));
    if (immediate)
        co_return gauge->SetValueAtOnce(fraction);
    gauge->SetValueAndPlayDelayAnimation(fraction);
    co_await Until([gauge] { return !gauge->IsAnimating(); }, std::move(ct));
}

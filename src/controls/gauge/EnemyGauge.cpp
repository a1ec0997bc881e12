/*
 * Copies a model mark for each threshold and keeps the copies, so that they can be destroyed
 * together.
 */
#include "controls/gauge/EnemyGauge.h"

#include "engine/base/ComponentClass.h"

COMPONENT(EnemyGauge)

void EnemyGauge::AddThreshold(float threshold)
{
    Node& mark = _thresholdImage->Copy();
    // Read before the anchors change, to be restored after them.
    const Vec2 size = mark.Size();
    mark.SetAnchors({threshold, 0.5f}, {threshold, 0.5f});
    mark.SetPivot({0, 0.5f});
    mark.SetSize(size);
    mark.SetPosition({});
    _thresholds.emplace_back(&mark);
}

void EnemyGauge::ClearThresholds()
{
    for (const auto& mark : std::exchange(_thresholds, {}))
        mark->Destroy();
}

#pragma once

#include "controls/gauge/CommonGauge.h"

/// An enemy's HP, with marks where his phases end: <use layout="ui/enemy_gauge"/>
class EnemyGauge final : public CommonGauge
{
public:
    /// The mark's left edge lies at that fraction of the bar.
    void AddThreshold(float threshold);
    void ClearThresholds();

    FIELDS(CommonGauge, _thresholdImage)

private:
    Ptr<Node> _thresholdImage; // hidden; the model of the marks
    std::vector<Ptr<Node>> _thresholds;
};

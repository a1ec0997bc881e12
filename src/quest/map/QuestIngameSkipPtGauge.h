#pragma once

#include "engine/base/Node.h"
#include "quest/map/QuestDataUtil.h"

class CommonGauge;
class StepGradient;

/// A full gauge up to a stage's great score, with a line where a good one begins.
class QuestIngameSkipPtGauge : public Component
{
public:
    Ptr<CommonGauge> _commonGauge;
    Ptr<Node> _rankLineRoot;
    Ptr<Node> _goodLine;
    Ptr<StepGradient> _stepGradient;
    Ptr<Node> _failedTextRectTrans;
    FIELDS(Component, _commonGauge, _rankLineRoot, _goodLine, _stepGradient, _failedTextRectTrans)

    void Init(const QuestDataUtil::StageData& stageData);
};

/*
 * Ties four page contexts to their layouts and defines small components for such pages. The
 * controllers load nothing, and the one action leads to the quest map. What is computed here is
 * the gauge, whose Init places its marks from a stage's two scores.
 */
#include "controls/gauge/CommonGauge.h"
#include "controls/image/ImageEffects.h"
#include "controls/text/BaseText.h"
#include "quest/map/QuestIngameSkipPtGauge.h"
#include "shell/contexts/QuestContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"

using InGameTopScheduler = PageScheduler<InGameTopSceneContext, LayoutSceneName::INGAME_TOP>;
using QuestMapScheduler = PageScheduler<QuestMapSceneContext, LayoutSceneName::QUEST_MAP>;
using QuestListScheduler = PageScheduler<QuestListSceneContext, LayoutSceneName::QUEST_LIST>;
using QuestIngameSkipScheduler = PageScheduler<QuestIngameSkipSceneContext, LayoutSceneName::QUEST_INGAME_SKIP>;
PAGE(InGameTopScheduler)
PAGE(QuestMapScheduler)
PAGE(QuestListScheduler)
PAGE(QuestIngameSkipScheduler)

/// A page that is all layout.
class QuestSpotLayoutSceneController : public BaseLayoutSceneController
{
protected:
    // There is nothing to load, so the task is done at once.
    Task<> OnCreate() override { return {}; }
};
COMPONENT(QuestSpotLayoutSceneController)

class InGameTopLayoutSceneController : public QuestSpotLayoutSceneController
{
public:
    void OnClickQuest() { OpenPage(QuestMapSceneContext{}, {.transition = LayoutSceneTransitionType::TYPE_SIMPLE}); }
};
COMPONENT(InGameTopLayoutSceneController, OnClickQuest)

/// The marks of a spot at which an event takes place.
class SpotCellUnitEvent : public Component
{
public:
    Ptr<Node> _eventTerm;
    Ptr<BaseText> _termText;
    Ptr<Node> _stageOccured;
    Ptr<Image> _stageOccuredFrameImage;
    Sprite _liveFrame;
    Sprite _encoreFrame;
    FIELDS(Component, _eventTerm, _termText, _stageOccured, _stageOccuredFrameImage, _liveFrame, _encoreFrame)
};
COMPONENT(SpotCellUnitEvent)
COMPONENT(QuestIngameSkipPtGauge)

void QuestIngameSkipPtGauge::Init(const QuestDataUtil::StageData& stageData)
{
    // The cast is needed because 300 / 400 in whole numbers would be 0. A great score of 0 gives
    // ratio 0 instead of a division by zero.
    const float ratio = stageData.greatPt > 0 ? static_cast<float>(stageData.goodPt) / stageData.greatPt : 0;
    const float goodX = _rankLineRoot->Width() * ratio;
    _stepGradient->SetCenterPos(ratio);
    // Half of goodX puts the text midway below the good mark: a ratio of 0.75 on a width of 200
    // sets the line at 150 and the text at 75.
    _failedTextRectTrans->SetX(goodX / 2);
    _goodLine->SetX(goodX);
    _commonGauge->SetValue(1);
}

/*
 * Runs the result page: it sets up the music, the model and the navigator, builds the sequence of
 * sheets and starts it, then turns touches into a single signal to go on. Presses, releases and
 * the back key all end in OnClick, which publishes nextSubject only while the next button is
 * active, nothing covers the page and no touch elsewhere was noted just before. The time and place
 * of the last touch are kept between frames to tell taps from drags.
 */
#include "result/page/InGameResultLayoutSceneController.h"

#include "controls/sound/YarboSoundManager.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Touch.h"
#include "result/page/QuestSequenceBehaviour.h"
#include "shell/page/PageScheduler.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/tooltip/YarboTooltipManager.h"
#include "shell/view/YarboUiViewManager.h"

using InGameResultScheduler = PageScheduler<InGameResultSceneContext, LayoutSceneName::QUEST_RESULT>;
PAGE(InGameResultScheduler)
COMPONENT(InGameResultLayoutSceneController)

namespace
{
constexpr const char* BGM_SUCCESS = "bgm_battleresult";
constexpr const char* BGM_FAILED = "bgm_battleresult_failed";
constexpr double TAP_SECONDS = 0.2;
constexpr float TAP_DISTANCE = 10;

/// By anything, be it the way to the next page.
bool IsCovered()
{
    using Status = YarboUiChangeSceneManager::ChangeSceneStatus;
    return YarboUiChangeSceneManager::Instance()->GetChangeSceneStatus() != Status::FINISH ||
           YarboUiPopupManager::Instance()->HasOpen() || YarboUiViewManager::Instance()->HasOpen() ||
           YarboTooltipManager::Instance()->HasToolTip();
}
} // namespace

Task<> InGameResultLayoutSceneController::OnCreate()
{
    context = GetSceneContext<InGameResultSceneContext>();
    YarboSoundManager::Instance().PlayBgm(context.isClear ? BGM_SUCCESS : BGM_FAILED);
    // The model and the navigator come before the sequence, whose sheets reach both through this
    // controller.
    modelManager.Init(context);
    navigator.Init(*this);

    sequenceBehaviour = co_await QuestSequenceBehaviour::LAYOUT.Instantiate(*_sequenceContentRoot);
    co_await sequenceBehaviour->Init(this);
    co_await Frames(5, DestroyToken());
    // Not awaited, so the page counts as created while the sheets are still playing.
    sequenceBehaviour->Execute().Forget();
}

void InGameResultLayoutSceneController::Update()
{
    if (Touch::WentDown())
    {
        _pressPosition = Touch::Position();
        // Checked at the press, because what covers the page may be gone by the time of the
        // release.
        if (IsCovered())
            NoteTouchElsewhere();
        OnPressOrRelease();
    }
    if (Touch::WentUp())
    {
        // A finger that moved 10 or more was dragging. The time of -1 then keeps the next press
        // from counting as the second half of a tap.
        if ((Touch::Position() - _pressPosition).Length() < TAP_DISTANCE)
            OnPressOrRelease();
        else
            _lastTouchTime = -1;
    }
    // The back key needs no timing but passes the same checks as a tap.
    if (Touch::BackWentUp())
        OnClick();
}

void InGameResultLayoutSceneController::NoteTouchElsewhere()
{
    _lastTouchElsewhere = Clock::Now();
}

/// A quick second press counts like a quick release, so that an impatient player gets on.
void InGameResultLayoutSceneController::OnPressOrRelease()
{
    // The exchange stores the present time and gives back the earlier one. A press at 5.00 and a
    // release at 5.15 are under 0.2 apart and count; a release at 5.30 does not, but a new press
    // at 5.40 does.
    if (Clock::Now() - std::exchange(_lastTouchTime, Clock::Now()) < TAP_SECONDS)
        OnClick();
}

/// Not by the second half of a double tap that closed what lay over the page, or skipped its animation.
void InGameResultLayoutSceneController::OnClick()
{
    if (modelManager.isNextButtonActive && !IsCovered() && Clock::Now() - _lastTouchElsewhere >= Touch::DoubleTapTime)
        nextSubject.Publish();
}

/*
 * Guards the steps between flash battle pages with a fresh look at the remaining time. The free
 * functions do the work, so that pages outside the class hierarchy can use them too; the
 * controller's methods add the event id of their own scheduler. A step that needs a battle which
 * has ended turns into a notice and then the event top.
 */
#include "event/smr/flash/FlashBattlePage.h"

#include "event/smr/flash/FlashBattle.h"
#include "masterdata/tables/Message.h"
#include "popup/event/GoToEventTop.h"
#include "shell/contexts/EventContexts.h"
#include "shell/page/OpenPage.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/tooltip/YarboTooltipManager.h"

namespace EventSmrFlashBattleBaseLayoutSceneUtil
{

void ProcessScene(SceneSchedulerPtr scheduler, int eventId)
{
    if (FlashBattle::IsFlashBattleOretuccurring())
        OpenPage(std::move(scheduler));
    else
        ShowFlashBattleEndDialogAndForceProcessSceneToEventTop(eventId).Forget();
}

Task<> ShowFlashBattleEndDialogAndForceProcessSceneToEventTop(int eventId)
{
    // Awaited first, so the move to the event top comes after the notice's task is done.
    co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::EVENT_FLASH_BATTLE_END));
    EventUtil::GoToEventTop(eventId, false);
}

Task<> OnClickBack(int eventId)
{
    const SceneSchedulerPtr before = YarboUiChangeSceneManager::Instance()->GetPrevSceneScheduler();
    // Without a previous page this is false, and the remaining time alone decides.
    const bool needsNoFlashBattle = before && (before->GetSceneContext<EventSmrFlashMemberSceneContext>() ||
                                               before->GetSceneContext<EventSmrLaneSelectSceneContext>() ||
                                               before->GetSceneContext<EventSmrTopSceneContext>());
    if (needsNoFlashBattle || FlashBattle::IsFlashBattleOretuccurring())
        return YarboUiChangeSceneManager::Instance()->BackScene();
    return ShowFlashBattleEndDialogAndForceProcessSceneToEventTop(eventId);
}

} // namespace EventSmrFlashBattleBaseLayoutSceneUtil

Task<> EventSmrFlashBattleBaseLayoutSceneController::OnClickBack()
{
    return EventSmrFlashBattleBaseLayoutSceneUtil::OnClickBack(EventId());
}

int EventSmrFlashBattleBaseLayoutSceneController::EventId() const
{
    return GetScheduler()->GetEventId();
}

void EventSmrFlashBattleBaseLayoutSceneController::ProcessScene(SceneSchedulerPtr scheduler) const
{
    EventSmrFlashBattleBaseLayoutSceneUtil::ProcessScene(std::move(scheduler), EventId());
}

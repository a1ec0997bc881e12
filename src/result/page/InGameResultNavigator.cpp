/*
 * Leads the player away from the result page. Apart from PlayKrsChanceEvent, the ways out ask
 * isDisabled first and then set isSceneChangeRequested in the model, which also stops the sequence
 * of contents. The exits for events check in addition that the event still runs, and some cut the
 * page history before they go back through it. Init must have run, since context and model are
 * reached through the pointers it sets.
 */
#include "result/page/InGameResultNavigator.h"

#include "api/userdata/UserInfo.h"
#include "api/userdata/UserSupporter.h"
#include "core/corelib/DateTimeUtil.h"
#include "core/util/GameClock.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Events.h"
#include "popup/event/GoToEventTop.h"
#include "result/page/InGameResultLayoutSceneController.h"
#include "shell/contexts/EventContexts.h"
#include "shell/contexts/MemberContexts.h"
#include "shell/page/OpenPage.h"
#include "shell/page/Stranded.h"
#include "shell/page/TrimHistory.h"
#include "story/StoryUtil.h"

namespace
{
// Asks the store for the time left now, whereas SmrFlashBattleEnd compares the expiry that the
// model took over.
bool IsFlashBattleOpen()
{
    return Store<EventSmrUserStatus>().GetFlashBattleRemainSecond() > 0;
}

EventKrsQuestListSceneContext KrsQuestList(const InGameResultSceneContext& result)
{
    return {.eventId = result.eventId,
            .memberId = result.memberId,
            .battleId = result.battleId,
            .eventStageType = KrsEventStageType(result.eventStageType)};
}
} // namespace

void InGameResultNavigator::Init(InGameResultLayoutSceneController& page)
{
    // These point into the page, which holds the navigator as a member, so they last as long as it
    // does.
    _page = &page;
    _context = &page.context;
    _model = &page.modelManager;
}

bool InGameResultNavigator::isDisabled() const
{
    // Before Init there is no model, and this counts as disabled, so an early call does nothing.
    return !_model || _model->isSceneChangeRequested;
}

void InGameResultNavigator::SetSceneChangeRequested(bool isRetry)
{
    // Set before a page is opened, so that a second tap during the opening is turned away by
    // isDisabled.
    _model->isSceneChangeRequested = true;
    LeaveIfStranded(_page).Forget();
    // A retry fights with the same borrowed card, so that card stays locked.
    if (!isRetry)
        Store<UserSupporter>().UnlockSupportCard(_context->deckNo);
}

void InGameResultNavigator::End()
{
    if (isDisabled())
        return;
    SetSceneChangeRequested(false);
    if (_context->nextScheduler)
        OpenPage(_context->nextScheduler);
    else
        GoBack();
}

void InGameResultNavigator::Retry()
{
    if (isDisabled())
        return;
    SetSceneChangeRequested(true);
    OpenPage(QuestIngameSceneContext{.stageType = _context->stageType,
                                     .memberId = _context->memberId,
                                     .eventId = _context->eventId,
                                     .eventStageType = _context->eventStageType,
                                     .battleId = _context->battleId,
                                     .deckNo = _context->deckNo},
             {.recordHistory = false});
}

void InGameResultNavigator::GotoStory()
{
    if (isDisabled())
        return;
    // Stays null unless the model has an Smr part and a flash battle is open. Then the story gets
    // the difficulty selection as its next page.
    SceneSchedulerPtr next;
    if (_model->smrEvent && IsFlashBattleOpen())
    {
        TrimHistoryTo<EventSmrLaneSelectSceneContext>();
        next = MakePage(EventSmrFlashBattleDifficutlySelectionContext{
            .eventId = _context->eventId, .memberId = Store<EventSmrUserStatus>().GetData().battleFlashMemberId});
    }
    // The first released story is the one opened; with none the id is 0.
    const auto& released = _model->eventBattleResult.releaseStoryId;
    SetSceneChangeRequested(false);
    StoryUtil::GoToStoryScene(StoryType::EVENT, 0, released.empty() ? 0 : released.front(), _context->eventId, next);
}

void InGameResultNavigator::GotoToVoiceCollection(int memberId)
{
    if (isDisabled())
        return;
    SetSceneChangeRequested(false);
    OpenPage(AlbumCollectionTopContext{.memberId = memberId != 0 ? memberId : Store<UserInfo>().user->favoriteMemberId,
                                       .pageType = AlbumCollectionTopContext::PageType::Voice},
             {.recordHistory = false});
}

/// The view that offers it stays open meanwhile. Should the server refuse, the player tries again there or declines, so
/// this is not the way out yet.
void InGameResultNavigator::PlayKrsChanceEvent()
{
    // Done here because SetSceneChangeRequested, which otherwise unlocks the card, is not called.
    // The krsEvent used below must be set, so this is for Krs stages.
    Store<UserSupporter>().UnlockSupportCard(_context->deckNo);
    StoryUtil::GotoKrsDuoChoice(_context->eventId, _context->memberId, _model->krsEvent->eventKrsScheduleId(),
                                MakePage(KrsQuestList(*_context)));
}

// Outside the event's time this already leads to the event's top page, so on false the caller has
// to return without opening anything.
bool InGameResultNavigator::CheckEventTerm() const
{
    const DTOEvents& event = *_model->eventInfo;
    if (DateTimeUtil::IsBetween(event.startAt, event.endAt, GameClock::Now()))
        return true;
    EventUtil::GoToEventTop(event.id, false);
    return false;
}

void InGameResultNavigator::SmrQuestEnd()
{
    if (isDisabled() || !CheckEventTerm())
        return;
    // The history is cut before End, which may go back through it. With a flash battle open it is
    // cut further, to the lane selection, and the difficulty selection is opened from there.
    TrimHistoryTo<EventSmrQuestListSceneContext>();
    if (!IsFlashBattleOpen())
        return End();
    TrimHistoryTo<EventSmrLaneSelectSceneContext>();
    SetSceneChangeRequested(false);
    OpenPage(EventSmrFlashBattleDifficutlySelectionContext{
        .eventId = _context->eventId, .memberId = _model->smrEvent ? _model->smrEvent->flashBattleMemberId : 0});
}

void InGameResultNavigator::SmrFlashBattleEnd()
{
    if (isDisabled() || !CheckEventTerm())
        return;
    TrimHistoryTo<EventSmrFlashBattleDifficutlySelectionContext>();
    // With time left, End takes over. Otherwise the difficulty selection is cut from the history
    // too, and GoBack is called directly, which passes over nextScheduler.
    if (_model->smrEvent && _model->smrEvent->flashBattleExpireAt > GameClock::Now())
        return End();
    TrimHistoryTo<EventSmrLaneSelectSceneContext>();
    SetSceneChangeRequested(false);
    GoBack();
}

void InGameResultNavigator::GotoKrsQuestList()
{
    if (isDisabled() || !CheckEventTerm())
        return;
    SetSceneChangeRequested(false);
    // For a special date the store may lead to the event's top page itself; it then returns true
    // and the list is not opened as well. Other stages do not ask it.
    if (_model->stageKind != StageKind::KrsSpecialDate ||
        !Store<EventKrsUserMember>().SpecialDateEndAndGotoEventTop(_context->eventId, _context->memberId))
        OpenPage(KrsQuestList(*_context));
}

void InGameResultNavigator::MesEnd()
{
    if (isDisabled() || !CheckEventTerm())
        return;
    TrimHistoryTo<EventMesQuestListSceneContext>();
    // End sets the request flag itself. Set here beforehand, it would make End return at once.
    End();
}

/*
 * Runs the proposal at the end of the event, from the locked button to the story that tells the
 * result. Show stores the ids and starts two independent updates, one for the state of the
 * proposal and one for the title already won. The state follows from the event period, the
 * player's destiny choice, the saved unlocking and whether the result was confirmed. A click
 * refreshes the emblem, confirms the result with the server and leaves for the result story, which
 * returns to a new top page.
 */
#include "event/krs/top/EventKrsProposal.h"

#include "api/endpoints/EventKrsRequests.h"
#include "api/endpoints/ProfileRequests.h"
#include "api/localsave/LocalSaveEventKrs.h"
#include "api/localsave/LocalSaveTips.h"
#include "api/userdata/EventKrsData.h"
#include "controls/animation/AnimationController.h"
#include "controls/button/BaseButton.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Image.h"
#include "event/krs/KrsUtil.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Boyfriend.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Message.h"
#include "rules/EventUtil.h"
#include "shell/contexts/EventContexts.h"
#include "shell/page/OpenPage.h"
#include "shell/services/PhoneServices.h"
#include "story/StoryUtil.h"

COMPONENT(EventKrsProposal, OnClickPropose, OnClickDeliveryInput)

Task<> EventKrsProposal::Show(int eventId, int memberId, int tipsCategoryId)
{
    _eventId = eventId;
    _memberId = memberId;
    _unlockProposeText->SetText(Message(Msg::EVENT_PROPOSAL_LOCKED));
    return WhenAll(UpdateProposeStatus(tipsCategoryId), UpdateResultBoyfriend());
}

Task<> EventKrsProposal::UpdateProposeStatus(int tipsCategoryId)
{
    // Before counting begins nothing is touched, and the layout's own state remains.
    if (!EventUtil::IsCountingPeriod(_eventId) && !EventUtil::IsAnnouncementPeriod(_eventId))
        co_return;
    // Without a destiny choice there is nobody to propose to, so the closed notice takes the place
    // of the locked button.
    if (!Store<EventKrsUserStatus>().IsDestinyChoice())
    {
        _proposeDisableObject->SetActive(false);
        _questCloseObject->SetActive(true);
        co_return;
    }
    // Visible but disabled at first; it is enabled further down only if the result is still
    // unconfirmed.
    _proposeBtn->SetVisible(true);
    _proposeBtn->SetEnable(false);
    if (EventUtil::IsCountingPeriod(_eventId))
        co_return _proposeComingSoon->SetActive(true);

    // The key animation is played once for an event. On later visits the saved mark skips both the
    // wait and the animation.
    if (!LocalSaveEventKrs::Instance().IsProposeOpen(_eventId))
        co_await Unlock(tipsCategoryId);
    _proposeDisableObject->SetActive(false);
    if (!Store<EventKrsUserStatus>().IsResultConfirm())
    {
        _proposeBtn->SetEnable(true);
        _proposeAnimationLine->SetActive(true);
    }
    else if (KrsUtil::HasPrivilege() && !Store<EventKrsData>().deliveryUrl.empty())
    {
        // The delivery input is offered up to the event's completedAt. A deadline of 5 March,
        // 14:00 reads "03/05 14:00まで".
        const DateTime deadline =
            DateUtil::StringToDateTime(Master<EventsMasterAccessor>().Require(_eventId).completedAt);
        _proposeBtn->SetVisible(false);
        _delivery->SetActive(true);
        _deliveryInputPeriod->SetText(deadline.Format("MM/dd HH:mm") + "まで");
    }
    else
        _proposeClose->SetActive(true);
}

Task<> EventKrsProposal::Unlock(int tipsCategoryId)
{
    // Waits for the mark that the top page sets after its tips were shown to the end. Leaving the
    // page cancels the wait.
    co_await Until([&] { return LocalSaveTips::Instance().IsEventCategoryRead(_eventId, tipsCategoryId); },
                   DestroyToken());
    // Saved before the animation, so a player who leaves in the middle finds the proposal open
    // next time.
    LocalSaveEventKrs::Instance().SetProposeOpen(_eventId);
    _proposeKeyOpen->GetNode().SetActive(true);
    co_await _proposeKeyOpen->WaitForEnd();
}

Task<> EventKrsProposal::UpdateResultBoyfriend()
{
    // Until the result is confirmed the id counts as 0, which keeps the title from being given
    // away before the proposal.
    const int boyfriendId =
        Store<EventKrsUserStatus>().IsResultConfirm() ? KrsUtil::GetBoyfriendId(_eventId, _memberId) : 0;
    if (boyfriendId == 0)
        return {};
    _resultKrsObject->SetActive(true);
    return SpriteLoader::events.LoadEventKrsTxtImage(_txtBoyFriend,
                                                     Master<BoyfriendMasterAccessor>().Require(boyfriendId).imageId);
}

/// The login tells of emblems, and the results may have come out since.
Task<> EventKrsProposal::UpdateEmblem()
{
    // A request is worth making only for a player with a title whose emblem is not yet known. If
    // it fails, the store stays as it was and the proposal goes on.
    if (KrsUtil::GetBoyfriendId(_eventId, _memberId) == 0 ||
        Store<UserBoyfriend>().GetBoyfriendMemberIdIfValidTerm(_memberId) != 0)
        co_return;
    if (const auto profile = co_await ProfileInfoRequest().Post(); profile.ok)
        Store<UserBoyfriend>().Update(profile->user_boyfriend);
}

Task<> EventKrsProposal::OnClickPropose()
{
    // Has to be finished before the page is left, because the title scene reads the emblem from
    // this same store.
    co_await UpdateEmblem();
    const auto answer = co_await EventKrsResultConfirmRequest().Post({.eventId = _eventId});
    // Without a confirmation the player stays on the page and can click again.
    if (!answer.ok)
        co_return;
    const EventRankingMyselfModel& myself = Store<EventRankingMyself>().GetEventRankingMyself();
    // Rank and points travel along in the context. The top page that follows is a fresh one with
    // its history cleared, so it shows the state after the confirmation.
    StoryUtil::GotoKrsBoyfriendResult({.eventId = _eventId,
                                       .storyId = answer->epilougeStoryId,
                                       .memberId = _memberId,
                                       .boyfriendId = KrsUtil::GetBoyfriendId(_eventId, _memberId),
                                       .rank = myself.totalMemberRanking,
                                       .point = myself.totalMemberPoint},
                                      MakePage(EventKrsTopSceneContext{.eventId = _eventId}, {.clearHistory = true}));
}

void EventKrsProposal::OnClickDeliveryInput()
{
    if (const std::string& url = Store<EventKrsData>().deliveryUrl; !url.empty())
        BrowserService::current->Open(url);
}

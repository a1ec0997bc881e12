/*
 * Fills the panel of the member the player has chosen: name, rank, points, border message,
 * relationship, special date and movie. UpdateMemberInfo stores the two ids that the other methods
 * read, so it has to be called before them. The texts are set at once, and just the first-half
 * ranking and the movie are left to the returned task. LoadSpecialDate and SetMessage can be
 * called again on their own to refresh their parts.
 */
#include "event/krs/top/EventKrsMemberPanel.h"

#include "api/userdata/EventKrsUserStatus.h"
#include "api/userdata/EventRankingMyself.h"
#include "controls/movie/IUiMovieComponent.h"
#include "controls/movie/MovieUtil.h"
#include "controls/movie/UiMovieComponentProvider.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "event/common/EventDisplay.h"
#include "event/krs/EventKrsFirstHalfTotalRanking.h"
#include "event/krs/EventKrsRelationShip.h"
#include "event/krs/KrsUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventKrsMovieMember.h"
#include "masterdata/tables/Message.h"
#include "rules/EventUtil.h"
#include "shell/tooltip/YarboTooltipManager.h"
#include "ui/member/MemberMessage.h"

COMPONENT(EventKrsMemberPanel)

Task<> PlayKrsMemberMovie(Ptr<UiMovieComponentProvider> provider, Ptr<Node> root, int eventId, int memberId)
{
    const DTOEventKrsMovieMember* movie = Master<EventKrsMovieMemberMasterAccessor>().GetTargetMovie(eventId, memberId);
    // The root is placed for the member only if the loop has really started, so a missing row or a
    // failed start leaves its position alone.
    if (movie && co_await provider->GetUiMovieComponent().PlayLoop(
                     MovieUtil::MemberMovieName(memberId, movie->expression), provider->DestroyToken()))
        MovieUtil::PlaceMember(*root, memberId);
}

Task<> EventKrsMemberPanel::UpdateMemberInfo(int eventId, int memberId)
{
    _eventId = eventId;
    _memberId = memberId;
    LoadMemberRank();
    _relationShip->SetData(eventId, memberId);
    SetMessage();
    LoadSpecialDate();
    return WhenAll(_firstHalfTotalRanking->SetData(eventId, memberId),
                   PlayKrsMemberMovie(_uiMovieComponentProvider, _movieRoot, eventId, memberId));
}

void EventKrsMemberPanel::LoadMemberRank()
{
    const EventRankingMyselfModel& myself = Store<EventRankingMyself>().GetEventRankingMyself();
    // The standing is hidden from everyone while results are counted, and during the announcement
    // from players without a destiny choice. Hidden means rank 0 and the blank point text.
    const bool isHidden = EventUtil::IsCountingPeriod(_eventId) ||
                          (EventUtil::IsAnnouncementPeriod(_eventId) && !Store<EventKrsUserStatus>().IsDestinyChoice());
    _memberName->SetText(KrsUtil::GetMemberName(_memberId));
    _memberRank->SetText(EventDisplay::GetRankText(isHidden ? 0 : myself.totalMemberRanking));
    _eventPoint->SetText(isHidden ? Message(Msg::EVENT_BLANK_POINT)
                                  : EventDisplay::GetPointText(myself.totalMemberPoint));
}

void EventKrsMemberPanel::SetMessage()
{
    _txtMessage->SetText(KrsUtil::GetBorderMessage(_eventId));
    // The distance to the border no longer matters once the results are announced.
    _message->SetActive(!EventUtil::IsAnnouncementPeriod(_eventId));
}

void EventKrsMemberPanel::LoadSpecialDate()
{
    auto& members = Store<EventKrsUserMember>();
    _specialDateObject->SetActive(members.IsSpecialDateProcessing(_memberId));
    if (_specialDateObject->IsActive())
        _specialRemain->SetText(KrsUtil::GetSpecialDateRemainText(_memberId));
    // Asked apart from the display above, so the notice can still come when the date is no longer
    // running and its node is already hidden.
    if (members.CheckSpecialDateStatusReset(_memberId))
        YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::EVENT_SPECIAL_DATE_END)).Forget();
}

void EventKrsMemberPanel::PlayKareshiRangeVoice()
{
    const DTOEventKrsMovieMember* movie =
        Master<EventKrsMovieMemberMasterAccessor>().GetTargetMovie(_eventId, _memberId);
    // Without a movie row, or outside the range, nothing is played.
    if (movie && KrsUtil::IsInKareshiRange(_eventId))
        _memberMessage->Play(
            {.message = movie->kareshiRangeMessage, .voiceName = std::to_string(movie->kareshiRangeVoice)});
}

/*
 * Shows the player's relationship with a member on the current day, both as a small panel and as a
 * larger view with hearts. The panel's SetData remembers event and member, which its click
 * handlers pass on to the view or the history page. Both take the day from the event's schedule
 * and ask the same store whether a duo chance is in progress.
 */
#include "event/krs/EventKrsRelationShip.h"

#include "api/userdata/EventKrsUserDuoChance.h"
#include "controls/button/BaseButton.h"
#include "controls/movie/MovieUtil.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/GameClock.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Image.h"
#include "engine/view/ui/Label.h"
#include "event/krs/KrsRelationUnit.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventKrsRelationship.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Message.h"
#include "shell/contexts/EventContexts.h"
#include "shell/page/OpenPage.h"
#include "shell/view/BaseLayoutViewController.h"

/// The member as he looks at the player today, beside the three hearts.
class EventKrsRelationshipViewController : public BaseLayoutViewController
{
public:
    static inline const LayoutOf<EventKrsRelationshipViewController> LAYOUT{
        LayoutUiViewName::EVENT_KSR_RELATIONSHIP_VIEW};

    Ptr<Image> _imageBg;
    Ptr<KrsRelationUnit> krsRelationUnit;
    Ptr<Image> _memberImage;
    Ptr<Node> duoChance;
    FIELDS(BaseLayoutViewController, _imageBg, krsRelationUnit, _memberImage, duoChance)

    Task<> SetData(int eventId, int memberId)
    {
        // Kept from here on because GoToHistory takes no arguments and opens the page from this
        // context.
        _history = {.eventId = eventId, .memberId = memberId};
        const int today = KrsUtil::GetToday(eventId);
        MovieUtil::RaiseMember(_memberImage->GetNode(), memberId);
        duoChance->SetActive(Store<EventKrsUserDuoChance>().IsDuoChanceProcessing(eventId, memberId));
        krsRelationUnit->Init(eventId, memberId, today);
        // The member's picture and the background load side by side, and the returned task covers
        // both. The hearts and the duo chance mark are set before that.
        return WhenAll(SpriteLoader::member.LoadStoryMemberImage(
                           memberId, KrsUtil::GetRelationship(eventId, memberId, today).expression, _memberImage),
                       SpriteLoader::events.LoadEventUnderBg(eventId, _imageBg, KrsUtil::GetBgType(eventId)));
    }

    void OnClickClose() { Close(); }
    void GoToHistory() { OpenPage(_history); }

private:
    EventKrsHistoryTopSceneContext _history;
};
COMPONENT(EventKrsRelationshipViewController, OnClickClose, GoToHistory)

COMPONENT(EventKrsRelationShip, OnClickHistory, OnClickInfo)

void EventKrsRelationShip::SetData(int eventId, int memberId)
{
    _eventId = eventId;
    _memberId = memberId;
    // An id of 0 stands for no current day. The relationship is looked up even then, but the lines
    // below use it only under hasDay.
    const DTOEventKrsSchedule today = Master<EventKrsScheduleMasterAccessor>().GetCurrentScheule(eventId);
    const DTOEventKrsRelationship& relationship = KrsUtil::GetRelationship(eventId, memberId, today.id);
    const DTOEvents& event = Master<EventsMasterAccessor>().Require(eventId);
    const bool isInEvent = DateUtil::IsBetween(event.startAt, event.endAt, GameClock::Now());
    const bool hasDay = today.id != 0;

    _txtTitle->SetText(isInEvent ? today.historyTitle : Message(Msg::EVENT_PROPOSAL_CLOSED));
    _txtRelation->SetText(hasDay ? relationship.name : "-");
    // A name starts at the left, while the lone dash is centred.
    _txtRelation->GetTextComponent().SetAlign({hasDay ? AlignAcross::Left : AlignAcross::Centre, AlignDown::Middle});
    // Relationship ids serve as a level here: with id 2 and three marks, marks 0 and 1 light up
    // and mark 2 stays dark. Without a day all are dark.
    for (int i = 0; i < std::ssize(_levelMarks); ++i)
        _levelMarks[i]->SetActive(hasDay && i < relationship.id);
    // The button needs a day, a running event and a chosen member; if one is lacking it is
    // disabled.
    _hartBtn->SetEnable(hasDay && isInEvent && memberId != 0);
    _animationChance->SetActive(Store<EventKrsUserDuoChance>().IsDuoChanceProcessing(eventId, memberId));
}

void EventKrsRelationShip::OnClickHistory()
{
    // Without a member there is no history to open, so the click does nothing.
    if (_memberId != 0)
        OpenPage(EventKrsHistoryTopSceneContext{.eventId = _eventId, .memberId = _memberId});
}

Task<> EventKrsRelationShip::OnClickInfo()
{
    co_await OpenView<EventKrsRelationshipViewController>(_eventId, _memberId);
}

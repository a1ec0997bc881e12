/*
 * Takes the player to the top page of an event, with a separate page for each of three kinds.
 * Route checks that the event is open, then, for the Krs kind, that its notice is agreed to, and
 * after that marks the event as read and opens the page. GoToEventTop starts Route without waiting
 * for it, so its caller carries on while a popup may still be asking.
 */
#include "popup/event/GoToEventTop.h"

#include "api/localsave/LocalSaveEventNotation.h"
#include "api/localsave/LocalSaveMypage.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventKrsConstant.h"
#include "masterdata/tables/EventKrsNotation.h"
#include "popup/text/ScrollTextPopup.h"
#include "rules/EventUtil.h"
#include "shell/PageReturn.h"
#include "shell/contexts/EventContexts.h"
#include "shell/page/OpenPage.h"
#include "shell/popup/SimpleErrorPopup.h"

FILL_DOOR(reloadEventTop, [](int eventId) { EventUtil::GoToEventTop(eventId, true); })

namespace
{

// True when there is nothing new to agree to, or when the player agrees. The agreement is saved
// only after a yes, so whoever closes the notice is asked again the next time.
Task<bool> AgreesToNotice(int eventId)
{
    using Constants = EventKrsConstantMasterAccessor;
    const int notationId = Master<Constants>().GetIntValue(eventId, Constants::EVENT_TOP_NOTATION_ID);
    if (!LocalSaveEventNotation::Instance().HasNewAgreement(eventId, notationId))
        co_return true;

    // A copy, so that no pointer into the table is held while the popup is awaited.
    const DTOEventKrsNotation notice = *Master<EventKrsNotationMasterAccessor>().Find(eventId, notationId);
    const auto popup = co_await ScrollTextPopup::ShowScrollTextPopup(notice.title, notice.text, true);
    popup->SetPositiveButtonName("同意する");
    popup->SetNegativeButtonName("閉じる");
    if (!co_await popup->WaitForAnswer())
        co_return false;
    LocalSaveEventNotation::Instance().SaveNotation(eventId, notationId);
    co_return true;
}

Task<> Route(int eventId, PageOptions options)
{
    using EventUtil::Kind;
    if (!EventUtil::IsOpen(eventId))
        co_return co_await EventUtil::TellItIsOver();

    const Kind kind = EventUtil::GetKind(eventId);
    // The kind is tested before the notice, so the other kinds never wait for an agreement.
    if (kind == Kind::None || (kind == Kind::Krs && !co_await AgreesToNotice(eventId)))
        co_return;
    // Comes after the checks: an event that is over, or whose notice was refused, is not marked.
    LocalSaveMypage::Instance().SetReadBadge(std::to_string(eventId));
    if (kind == Kind::Krs)
        OpenPage(EventKrsTopSceneContext{.eventId = eventId}, options);
    else if (kind == Kind::Mes)
        OpenPage(EventMesTopSceneContext{.eventId = eventId}, options);
    else
        OpenPage(EventSmrTopSceneContext{.eventId = eventId}, options);
}

} // namespace

Task<> EventUtil::TellItIsOver()
{
    // The popup is given ReturnToMypage, and its button is renamed to match once the popup is
    // there.
    const auto popup = co_await SimpleErrorPopup::ShowSimpleErrorPopup(Msg::COMMON_LABEL_EVENT,
                                                                       Msg::COMMON_TXT_EVENT_END, {}, ReturnToMypage);
    popup->SetPositiveButtonName(Message(Msg::COMMON_LABEL_MYPAGE));
}

void EventUtil::GoToEventTop(int eventId, bool forceChangeScene)
{
    // The history is cleared on every call, while force is left to the caller.
    Route(eventId, {.force = forceChangeScene, .clearHistory = true}).Forget();
}

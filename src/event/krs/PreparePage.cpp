/*
 * Runs the page that stands before a battle stage of the event, from the check that the stage
 * exists to the skip of its battles. The scheduler goes first and turns away a stage that the
 * tables lack, so the controller can use the stage's row without testing it. The controller then
 * shows the stage, keeps the remaining time of a special date up to date, and picks the skip
 * request and the skip limit by the stage type. A subscription outside both classes answers the
 * notice that a special date is over.
 */
#include "api/client/Notices.h"
#include "api/endpoints/EventKrsBattleRequests.h"
#include "api/endpoints/EventKrsRequests.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "event/common/EventInfo.h"
#include "event/common/EventPreparePage.h"
#include "event/krs/KrsUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventKrsDate.h"
#include "popup/event/GoToEventTop.h"
#include "shell/contexts/EventContexts.h"
#include "shell/page/PageScheduler.h"
#include "shell/tooltip/YarboTooltipManager.h"

namespace
{
/// This page and the result page ask whether the special date still runs, and stop when it does not.
void LeaveSpecialDate(const SpecialDateEndNotice& notice)
{
    // The event id is copied into the callback, because the notice is only a reference and the
    // callback may run after it is gone.
    YarboTooltipManager::Instance()
        ->ShowPopTooltip(notice.message, true, YarboConfig::FontColorType::white1,
                         [eventId = notice.eventId] { EventUtil::GoToEventTop(eventId, false); })
        .Forget();
}
// Lives at namespace scope, so it does not depend on a page being open.
const Subscription specialDateEnds = Messages<SpecialDateEndNotice>().Subscribe(LeaveSpecialDate);
} // namespace

class EventKrsBattlePrepareScheduler
    : public PageScheduler<EventKrsBattlePrepareSceneContext, LayoutSceneName::EVENT_KRS_BATTLE_PREPARE>
{
    Task<> Prepare() override
    {
        const EventKrsBattlePrepareSceneContext& stage = GetContext();
        // GetSkipCap follows the pointer to a date's row unchecked and relies on this test.
        if (!KrsUtil::FindStage(stage.eventStageType, stage.eventId, stage.memberId, stage.battleId))
            Refuse(fmt::format("member {} has no stage {} in event {}", stage.memberId, stage.battleId, stage.eventId));
        return LoadEventInfoIfUnknown<EventKrsUserPointTotal, EventKrsUserInfoRequest>(stage.eventId);
    }
};
PAGE(EventKrsBattlePrepareScheduler)

/// Before a quest, a date or a special date.
class EventKrsBattlePrepareLayoutSceneController : public BaseEventBattlePrepareLayoutSceneController
{
public:
    Ptr<Node> _dating;
    Ptr<BaseText> _datingTime;
    FIELDS(BaseEventBattlePrepareLayoutSceneController, _dating, _datingTime)

protected:
    Task<> OnCreate() override
    {
        const EventKrsBattlePrepareSceneContext& page = Context();
        const EventStage stage(
            EventStage::InfoOf(page.eventId, page.battleId, page.memberId, std::to_underlying(page.eventStageType)),
            KrsUtil::IsCleared(page.eventStageType, page.memberId, page.battleId));
        co_await ShowStage(stage, KrsUtil::GetDifficultyName(stage.master.difficulty));

        _dating->SetActive(IsSpecialDate());
        // Reads the remaining time afresh at each call instead of counting down by itself, so a
        // late tick cannot make the text drift.
        const auto showTime = [this] { _datingTime->SetText(KrsUtil::GetSpecialDateRemainText(Context().memberId)); };
        showTime();
        // The other stage types need no timer, as their dating part is switched off above.
        if (IsSpecialDate())
            Every(1, showTime);
    }

    Task<SkipResult> PostSkip(SkipData skip) override
    {
        using Result = InGameResultSceneContext;
        // Each stage type has its own request and its own member of the result context for the
        // answer. The two must be changed together.
        if (IsSpecialDate())
            return Post<EventKrsBattleSpecialdateSkipRequest>(skip, &Result::responseEventKrsSpecialSkip);
        if (Context().eventStageType == KrsEventStageType::Date)
            return Post<EventKrsBattleDateSkipRequest>(skip, &Result::responseEventKrsDateSkip);
        return Post<EventKrsBattleQuestSkipRequest>(skip, &Result::responseEventKrsSkip);
    }

    /// A run of dates stops where they are used up, or the special date begins.
    int GetSkipCap() const override
    {
        const EventKrsBattlePrepareSceneContext& page = Context();
        if (page.eventStageType != KrsEventStageType::Date)
            return BaseEventBattlePrepareLayoutSceneController::GetSkipCap();
        // With 5 dates left, a gauge of 60 out of 100 and 20 per date, two dates fill the gauge
        // and the cap is 2, not 5. If dates add nothing to the gauge, value_or leaves the
        // remaining dates as the only limit. A full gauge gives 0.
        const EventKrsUserMemberModel member = KrsUtil::GetMember(page.memberId);
        const std::optional<int> toFill = KrsUtil::ItemCountForSpecialGuage(
            member.specialdateGauge, KrsUtil::GetConstant(page.eventId, KrsConstant::GAUGE_SPECIALDATE_MAX),
            Master<EventKrsDateMasterAccessor>()
                .Find(page.eventId, page.memberId, page.battleId)
                ->specialdateGaugeEffect);
        return std::min(member.dateRemainCount, toFill.value_or(member.dateRemainCount));
    }

    bool MaySkip() override
    {
        // The store is asked only for a special date, thanks to the short circuit. If it answers
        // that the date has ended, the skip is held back.
        return !IsSpecialDate() ||
               !Store<EventKrsUserMember>().SpecialDateEndAndGotoEventTop(Context().eventId, Context().memberId);
    }

    // The way to the deck takes the same test, so a special date that has ended cannot be carried
    // on through another page.
    bool MayGoToDeck() override { return MaySkip(); }

private:
    const EventKrsBattlePrepareSceneContext& Context() const
    {
        return GetSceneContext<EventKrsBattlePrepareSceneContext>();
    }
    bool IsSpecialDate() const { return Context().eventStageType == KrsEventStageType::SpecialDate; }
};
COMPONENT(EventKrsBattlePrepareLayoutSceneController)

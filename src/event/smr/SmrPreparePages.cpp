/*
 * Opens the pages that stand before a stage, one for the lanes and one for the flash battles. A
 * shared scheduler first turns away a stage that does not exist and sees to the event's info; the
 * controller then shows the stage and sends a skip with the request of its kind. Both build the
 * stage's key with the same StageOf overload, picked by the type of the context, so the stage that
 * was checked is the one that is shown.
 */
#include "api/endpoints/EventSmrBattleRequests.h"
#include "api/endpoints/EventSmrRequests.h"
#include "event/common/EventInfo.h"
#include "event/common/EventPopups.h"
#include "event/common/EventPreparePage.h"
#include "event/smr/flash/FlashBattle.h"
#include "event/smr/flash/FlashBattlePage.h"
#include "event/smr/lane/Lanes.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventSmrQuestStage.h"
#include "masterdata/tables/Message.h"
#include "shell/contexts/EventContexts.h"
#include "shell/page/PageScheduler.h"

namespace
{

// A lane's stage belongs to no member, so 0 stands where the flash battle gives its member.
BattleInfo StageOf(const EventSmrBattlePrepareSceneContext& context)
{
    return EventStage::InfoOf(context.eventId, context.battleId, 0, std::to_underlying(SmrEventStageType::Quest));
}

BattleInfo StageOf(const EventSmrFlashBattlePrepareSceneContext& context)
{
    return EventStage::InfoOf(context.eventId, context.battleId, context.memberId,
                              std::to_underlying(SmrEventStageType::FlashBattle));
}

/// A jump string may name any stage, also one of another kind of event.
template<class Context, const char* const& layout>
class SmrPrepareScheduler : public PageScheduler<Context, layout>
{
    Task<> Prepare() override
    {
        // The base depends on the template's parameters, so its members are only found through
        // this->.
        const Context& context = this->GetContext();
        // The event is tested first, and the stage is not looked up when the event has no rows.
        if (!Master<EventSmrQuestStageMasterAccessor>().IsExists(context.eventId) ||
            !QuestStage::Exists(StageOf(context)))
            this->Refuse("the event has no such stage");
        return LoadEventInfoIfUnknown<EventSmrUserPoint, EventSmrUserInfoRequest>(context.eventId);
    }
};

} // namespace

using EventSmrBattlePrepareScheduler =
    SmrPrepareScheduler<EventSmrBattlePrepareSceneContext, LayoutSceneName::EVENT_BATTLE_PREPARE>;
PAGE(EventSmrBattlePrepareScheduler)

using EventSmrFlashBattlePrepareScheduler =
    SmrPrepareScheduler<EventSmrFlashBattlePrepareSceneContext, LayoutSceneName::EVENT_FLASH_BATTLE_PREPARE>;
PAGE(EventSmrFlashBattlePrepareScheduler)

/// Before a stage of a lane.
class EventSmrBattlePrepareLayoutSceneController : public BaseEventBattlePrepareLayoutSceneController
{
protected:
    Task<> OnCreate() override
    {
        const auto& context = GetSceneContext<EventSmrBattlePrepareSceneContext>();
        // The row is dereferenced untested, which relies on Prepare having refused ids without
        // one.
        const auto& row = *Master<EventSmrQuestStageMasterAccessor>().Find(context.eventId, context.battleId);
        return ShowStage(EventStage(StageOf(context), Lanes::IsCleared(context.eventId, row)),
                         Message(Msg::EVENT_LANE_NUMBER, row.laneId));
    }

    Task<SkipResult> PostSkip(SkipData skip) override
    {
        // The member pointer picks the field of the result context that belongs to this kind of
        // skip.
        return Post<EventSmrBattleSkipRequest>(skip, &InGameResultSceneContext::responseEventSmrSkip);
    }
};
COMPONENT(EventSmrBattlePrepareLayoutSceneController)

/// Before a stage of a flash battle. A skip is sent also when that has ended meanwhile: the server decides.
class EventSmrFlashBattlePrepareLayoutSceneController : public BaseEventBattlePrepareLayoutSceneController
{
public:
    Task<> OnClickBack() override { return EventSmrFlashBattleBaseLayoutSceneUtil::OnClickBack(Context().eventId); }
    Task<> OnClickEventShop() { return ShowEventShopPopup(Context().eventId); }

protected:
    Task<> OnCreate() override
    {
        const auto& context = Context();
        // Clears of a flash battle are looked up by member as well as by stage. There is no lane
        // number to show, so the text beside the stage stays empty.
        return ShowStage(
            EventStage(StageOf(context), FlashBattle::IsCleared(context.eventId, context.memberId, context.battleId)),
            {});
    }

    Task<SkipResult> PostSkip(SkipData skip) override
    {
        return Post<EventSmrBattleFlashSkipRequest>(skip, &InGameResultSceneContext::responseEventSmrFlashSkip);
    }

    bool MayGoToDeck() override
    {
        // Asked before the deck opens, so that nobody prepares for a flash battle that is over.
        if (FlashBattle::IsFlashBattleOretuccurring())
            return true;
        // This method answers with a plain bool and cannot wait, so the dialog that leads to the
        // event's top runs on by itself.
        EventSmrFlashBattleBaseLayoutSceneUtil::ShowFlashBattleEndDialogAndForceProcessSceneToEventTop(
            Context().eventId)
            .Forget();
        return false;
    }

private:
    const EventSmrFlashBattlePrepareSceneContext& Context() const
    {
        return GetSceneContext<EventSmrFlashBattlePrepareSceneContext>();
    }
};
COMPONENT(EventSmrFlashBattlePrepareLayoutSceneController, OnClickEventShop)

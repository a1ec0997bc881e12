/*
 * Runs two pages of a lane event: the list of its quest stages and the preparation page for one
 * stage. Each page has a scheduler that refuses ids it does not know and loads the user's info,
 * and a controller that fills the layout from master tables and the user stores. Tapping a stage
 * passes the event and stage ids on through the scene context. Both controllers use IsCleared on
 * the stored battle data, which is why both schedulers do the loading.
 */
#include "api/endpoints/EventMesBattleRequests.h"
#include "api/userdata/EventUserItem.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/gauge/CommonGauge.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/list/ScrollRectView.h"
#include "controls/portrait/MemberSUnit.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/CollectionExtensions.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Random.h"
#include "engine/view/ui/Image.h"
#include "event/common/EventDisplay.h"
#include "event/common/EventPopups.h"
#include "event/common/EventPreparePage.h"
#include "event/mes/MesLanes.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventMesLane.h"
#include "masterdata/tables/EventMesQuestStage.h"
#include "masterdata/tables/Message.h"
#include "member/love/LoveWidgets.h"
#include "rules/EventMesStoryUtil.h"
#include "shell/contexts/EventContexts.h"
#include "shell/page/PageScheduler.h"
#include "ui/movie/MemberMovieArea.h"

using namespace EventMesStoryUtil;

namespace
{

// Cleared stages are kept as a plain list of ids in the user's battle data; a stage that is not in
// it counts as new.
bool IsCleared(int stageId)
{
    return CollectionExtensions::Contains(Store<EventMesUserBattle>().GetData().clearBattleIds, stageId);
}

struct StageItem
{
    // Points into the master table and is not owned, so copying an item is cheap and leaves the
    // row where it is.
    const DTOEventMesQuestStage* stageMaster = nullptr;
    int eventId = 0;
    bool isCleared = false;
};

} // namespace

class EventMesQuestListScheduler
    : public PageScheduler<EventMesQuestListSceneContext, LayoutSceneName::EVENT_MES_QUEST_LIST>
{
    Task<> Prepare() override
    {
        // The event is checked first, so no user info is requested for an id that is not a lane
        // event.
        if (!MesLanes::IsLaneEvent(GetEventId()))
            Refuse("no such event");
        co_await MesLanes::LoadUserInfoIfUnknown(GetEventId());
    }
};
PAGE(EventMesQuestListScheduler)

/// A stage. All are open from the start, and new until they are cleared.
class EventMesQuestListCell final : public ListCell<StageItem>
{
public:
    Ptr<BaseText> _normalLaneTitleText;
    std::vector<Ptr<Image>> _attributeIcons;
    Ptr<Node> _clearImage;
    Ptr<Node> _newImageNode;
    Ptr<IconUnitComponent> _itemIcon;
    FIELDS(ListCell, _normalLaneTitleText, _attributeIcons, _clearImage, _newImageNode, _itemIcon)

private:
    void UpdateContent(const StageItem& item) override
    {
        const DTOEventMesQuestStage& stage = *item.stageMaster;
        _normalLaneTitleText->SetText(stage.title);
        // This mark and the clear mark are opposites: exactly one of them is on. Both are set on
        // each update, since a cell may have shown another stage before.
        _newImageNode->SetActive(!item.isCleared);
        _clearImage->SetActive(item.isCleared);

        // This method cannot wait, so the icon arrives later while the title and marks are already
        // there.
        _itemIcon->SetFirstReward(stage.firstClearReward).Forget();
        EventDisplay::ShowEnemyAttributes(item.eventId, stage, _attributeIcons);
    }
};
COMPONENT(EventMesQuestListCell, OnClickCell)

/// The event's stages, beside a member of the lane and the love rank that they raise.
class EventMesQuestListLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<Image> _bg;
    Ptr<MemberMovieArea> _memberMovieArea;
    Ptr<BadgeUnit> _challengeBadge;
    Ptr<CommonGauge> _currentLoveExp;
    Ptr<BaseText> _remainLoveExp;
    Ptr<BaseText> _currentLoveRankText;
    Ptr<ScrollRectView> _scrollRectView;
    Ptr<ItemNumArea> _eventSkipTicketNum;
    Ptr<ItemNumArea> _specialEventSkipTicketNum;
    Ptr<MemberSUnit> _memberSUnit;
    FIELDS(BaseLayoutSceneController, _bg, _memberMovieArea, _challengeBadge, _currentLoveExp, _remainLoveExp,
           _currentLoveRankText, _scrollRectView, _eventSkipTicketNum, _specialEventSkipTicketNum, _memberSUnit)

    Task<> OnStoryClick() { return MesLanes::OpenStoryPage(EventId()); }
    Task<> OnClickShop() { return ShowEventShopPopup(EventId()); }
    Task<> OnClickChallenge() { co_await ShowEventMesChallengePopup(EventId()); }

protected:
    Task<> OnCreate() override
    {
        // The item comes by value and only the stage id is used, so nothing here depends on the
        // list that SetItems takes over later.
        _scrollRectView->OnItemClicked<StageItem>([this](StageItem item) { OnStageClick(item.stageMaster->id); });
        SetLoveRankData();
        UpdateStageList();
        MesLanes::KeepChallengeBadge(*_challengeBadge, EventId());
        // The ticket numbers follow each update of the user's event items, for example after a
        // purchase changes them. The callback uses this page, so the subscription is handed to
        // Keep and not left loose.
        Keep(ServerObverver::EventUserItem::UpdateSubject.Subscribe([this](const auto&) { SetTickets().Forget(); }));
        // Rank and stages are filled in before this point without waiting. Background, tickets and
        // member load side by side, and creation ends when the slowest is done.
        co_await WhenAll(SpriteLoader::events.LoadEventBg(EventId(), _bg), SetTickets(), SetMemberData());
    }

private:
    int EventId() const { return GetScheduler()->GetEventId(); }

    void OnStageClick(int stageId) { OpenPage(EventMesPrepareSceneContext{.eventId = EventId(), .stageId = stageId}); }

    void SetLoveRankData()
    {
        // Rank, gauge and remaining points all come from this one result, so they cannot
        // contradict each other.
        const LoveRankPointData love = GetLoveRank(EventId(), Store<EventMesUserPoint>().GetData().point);
        _currentLoveRankText->SetText(Message(Msg::EVENT_MES_LOVE_RANK, love.rank));
        _currentLoveExp->SetValue(love.Gauge());
        _remainLoveExp->SetText(Message(Msg::EVENT_LOVE_RANK_REMAINING, love.Remaining()));
    }

    void UpdateStageList()
    {
        std::vector<StageItem> items;
        for (const DTOEventMesQuestStage& stage : Master<EventMesQuestStageMasterAccessor>().All(EventId()))
            items.push_back({&stage, EventId(), IsCleared(stage.id)});
        // Highest id first, which puts the hardest stage at the top.
        std::ranges::sort(items, std::greater(), [](const StageItem& item) { return item.stageMaster->id; });
        // The easiest that waits for the player; it stands far below the hardest.
        int next = 0;
        // The loop does not stop at the first hit, so the last uncleared index wins. With ids 5,
        // 4, 3, 2, 1 and stages 1 and 2 cleared, indices 0, 1 and 2 match and next ends as 2,
        // which is stage 3. If all are cleared it stays 0, the top of the list.
        for (int i = 0; i < std::ssize(items); ++i)
            if (!items[i].isCleared)
                next = i;
        // The items are moved away here, so next has to be worked out before. The jump comes
        // after, when the list has its rows.
        _scrollRectView->SetItems(std::move(items));
        _scrollRectView->JumpTo(next);
    }

    Task<> SetTickets()
    {
        return EventDisplay::ShowSkipTickets(EventId(), *_eventSkipTicketNum, *_specialEventSkipTicketNum);
    }

    Task<> SetMemberData()
    {
        // The movie shows one member of the lane, picked at random on each visit, while the small
        // unit is given the whole lane.
        const DTOEventMesLane& lane = GetShownLane(EventId());
        const std::vector<int> memberIds = GetMemberIds(lane);
        return WhenAll(_memberMovieArea->Play(Random::Pick(memberIds), MesLanes::MovieName(EventId(), lane.id), "0"),
                       MesLanes::ShowMembers(*_memberSUnit, EventId(), lane));
    }
};
COMPONENT(EventMesQuestListLayoutSceneController, OnStoryClick, OnClickShop, OnClickChallenge)

class EventMesPrepareScheduler
    : public PageScheduler<EventMesPrepareSceneContext, LayoutSceneName::EVENT_MES_BATTLE_PREPARE>
{
    Task<> Prepare() override
    {
        // The stage is looked up together with its event, and only once the event is known to be a
        // lane event.
        if (!MesLanes::IsLaneEvent(GetEventId()) ||
            !Master<EventMesQuestStageMasterAccessor>().IsExistsId(GetEventId(), GetContext().stageId))
            Refuse("no such stage");
        // The page does not count on the list page having run before it; IsCleared needs the
        // battle data here as well.
        co_await MesLanes::LoadUserInfoIfUnknown(GetEventId());
    }
};
PAGE(EventMesPrepareScheduler)

class EventMesPrepareLayoutSceneController : public BaseEventBattlePrepareLayoutSceneController
{
    Task<> OnCreate() override
    {
        const auto& context = GetSceneContext<EventMesPrepareSceneContext>();
        // The base class draws the page; this one only supplies the stage's info and whether it
        // has been cleared.
        return ShowStage(EventStage(EventStage::InfoOf(context.eventId, context.stageId), IsCleared(context.stageId)),
                         {});
    }

    Task<SkipResult> PostSkip(SkipData skip) override
    {
        // Names only what differs for this event: the request type and the field of the result
        // context that receives the answer.
        return Post<EventMesBattleSkipRequest>(skip, &InGameResultSceneContext::responseEventMesSkip);
    }
};
COMPONENT(EventMesPrepareLayoutSceneController)

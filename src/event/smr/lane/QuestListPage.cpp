/*
 * Shows one lane of the event as a page and lets the player move to its neighbours or open one of
 * its stages. The scheduler turns away an unknown lane before the page exists, so the controller
 * can use the lane's row without a null check. The scene context holds the id of the lane on
 * display: ChangeLane writes it and redraws everything that depends on it, and StepLane counts
 * from it. Numbers and stages come from Lanes. Each stage is handed to a list cell as a value that
 * also carries what a tap needs to open the battle.
 */
#include "api/client/AnswerChanges.h"
#include "controls/button/BaseButton.h"
#include "controls/gauge/CommonGauge.h"
#include "controls/image/BaseAsyncImage.h"
#include "controls/list/ScrollRectView.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/Random.h"
#include "engine/view/ui/Image.h"
#include "event/common/EventDisplay.h"
#include "event/smr/EventSmrStageUnit.h"
#include "event/smr/lane/Lanes.h"
#include "masterdata/Cells.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventSmrQuestLane.h"
#include "masterdata/tables/EventSmrQuestMessage.h"
#include "masterdata/tables/EventSmrQuestStage.h"
#include "masterdata/tables/EventSmrQuestStorygauge.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Message.h"
#include "member/love/LoveWidgets.h"
#include "shell/contexts/EventContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "ui/movie/MemberMovieArea.h"

class EventSmrQuestListScheduler
    : public PageScheduler<EventSmrQuestListSceneContext, LayoutSceneName::EVENT_SMR_QUEST_LIST>
{
    // ChangeLane dereferences the lane that it finds, so both the event and the lane within it are
    // checked here, before the controller starts.
    Task<> Prepare() override
    {
        auto& lanes = Master<EventSmrQuestLaneMasterAccessor>();
        if (!lanes.IsExists(GetContext().eventId) || !lanes.IsExistsId(GetContext().eventId, GetContext().laneId))
            Refuse("the event has no such lane");
        return {};
    }
};
PAGE(EventSmrQuestListScheduler)

class EventSmrBattleListCell : public ListCell<Lanes::Stage>
{
public:
    Ptr<Node> _pickUpLaneBaseObject;
    Ptr<BaseAsyncImage> _pickupMemberIconImage;
    Ptr<Node> _newImageNode;
    Ptr<Node> _grayOutObj;
    Ptr<BaseButton> _baseButton;
    FIELDS(ListCell, _pickUpLaneBaseObject, _pickupMemberIconImage, _newImageNode, _grayOutObj, _baseButton)

protected:
    void UpdateContent(const Lanes::Stage& stage) override
    {
        Get<EventSmrStageUnit>()->SetData(stage.eventId, *stage.stageMaster, stage.isCleared);
        // Each flag is written both ways, on and off, so a cell that is given another stage keeps
        // nothing from the one before.
        _newImageNode->SetActive(stage.IsNew());
        // The locked stage in the list stays visible, but gray and with its button disabled.
        _grayOutObj->SetActive(!stage.isReleased);
        _baseButton->SetEnable(stage.isReleased);

        const std::string& pickUp = stage.stageMaster->pickUpIconId;
        // The pick-up icon is optional. Without an id its whole base is hidden and no texture is
        // requested; with one, the image arrives later, and the cell does not wait for it.
        _pickUpLaneBaseObject->SetActive(!pickUp.empty());
        if (!pickUp.empty())
            _pickupMemberIconImage->Load("misc/textures/102_member/s/" + pickUp + "_png").Forget();
    }
};
COMPONENT(EventSmrBattleListCell)

/// One lane: a member of it, its story gauge and its stages. The lanes follow each other in a ring.
class EventSmrQuestListLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<MemberMovieArea> _memberMovieArea;
    Ptr<BaseText> _laneName;
    Ptr<BaseText> _laneTitle;
    Ptr<BaseText> _laneMembersName;
    Ptr<BaseText> _clearNumText;
    Ptr<Image> _imageBg;
    Ptr<BaseText> _releaseStoryText;
    Ptr<CommonGauge> _storyGauge;
    Ptr<ItemNumArea> _eventSkipTicketNum;
    Ptr<ItemNumArea> _specialEventSkipTicketNum;
    Ptr<ScrollRectView> _scrollRectView;
    FIELDS(BaseLayoutSceneController, _memberMovieArea, _laneName, _laneTitle, _laneMembersName, _clearNumText,
           _imageBg, _releaseStoryText, _storyGauge, _eventSkipTicketNum, _specialEventSkipTicketNum, _scrollRectView)

    Task<> OnClickPrevLane() { return StepLane(-1); }
    Task<> OnClickNextLane() { return StepLane(1); }
    void OnClickStory() { OpenPage(EventStorySceneContext{.eventId = EventId()}, {.force = true}); }

protected:
    Task<> OnCreate() override
    {
        const DTOEvents& event = Master<EventsMasterAccessor>().Require(EventId());
        // The handler captures nothing, since the stage itself carries the event id and its master
        // row.
        _scrollRectView->OnItemClicked<Lanes::Stage>(
            [](Lanes::Stage stage)
            {
                OpenPage(
                    EventSmrBattlePrepareSceneContext{.eventId = stage.eventId, .battleId = stage.stageMaster->id});
            });
        // Drawn once now, and again whenever an answer has been stored, so the ticket numbers
        // follow what the player holds.
        const auto showTickets = [this]
        { EventDisplay::ShowSkipTickets(EventId(), *_eventSkipTicketNum, *_specialEventSkipTicketNum).Forget(); };
        showTickets();
        Keep(AnswerChanges::stored.Subscribe(showTickets));
        SetPageTitle(event.name);
        // The background and the first lane load side by side. The lane id is the one that the
        // page was opened with, or the last one that ChangeLane wrote to the context.
        co_await WhenAll(SpriteLoader::events.LoadEventBg(event.id, _imageBg), ChangeLane(Context().laneId));
    }

private:
    // A reference, not a copy: ChangeLane changes the lane id in the scene's own context.
    EventSmrQuestListSceneContext& Context() const { return GetSceneContext<EventSmrQuestListSceneContext>(); }
    int EventId() const { return Context().eventId; }

    Task<> StepLane(int by)
    {
        // The ring follows the order of the master table and not the ids, so gaps between ids do
        // no harm.
        const auto& lanes = Master<EventSmrQuestLaneMasterAccessor>().All(EventId());
        const auto shown = std::ranges::find(lanes, Context().laneId, &DTOEventSmrQuestLane::id) - lanes.begin();
        // The size is added before the remainder because C++ keeps the sign of a negative number.
        // With three lanes, a step back from place 0 gives (0 - 1 + 3) % 3 = 2, the last lane, and
        // a step on from place 2 gives (2 + 1 + 3) % 3 = 0.
        return ChangeLane(lanes[(shown + by + std::ssize(lanes)) % std::ssize(lanes)].id);
    }

    /// Nothing is written after a wait, and of the movies the last one wins: two changes cannot mix.
    Task<> ChangeLane(int laneId)
    {
        // Written before anything else, so that a quick second tap steps on from the new lane even
        // while its movie is still loading.
        Context().laneId = laneId;
        const DTOEventSmrQuestLane& lane = *Master<EventSmrQuestLaneMasterAccessor>().Find(EventId(), laneId);
        const auto stories = Lanes::CountReleasedStories(EventId(), laneId);
        const auto stages = Lanes::CountClearedStages(EventId(), laneId);
        const int experience = Lanes::GetStoryExperience(EventId(), laneId);

        _laneName->SetText(Message(Msg::EVENT_LANE_NUMBER, laneId));
        _laneTitle->SetText(lane.laneName);
        _laneMembersName->SetText(Lanes::GetMemberNames(lane));
        _storyGauge->SetValue(Lanes::GetStoryGauge(EventId(), laneId, experience));
        _releaseStoryText->SetText(fmt::format("{}/{}話", stories.done, stories.all));
        _clearNumText->SetText(fmt::format("{}/{}", stages.done, stages.all));
        _scrollRectView->SetItems(Lanes::ListStages(EventId(), laneId));
        return LetAMemberSpeak(lane, experience);
    }

    // Picks a random member of the lane and a line that suits the lane's progress, then starts the
    // movie. ChangeLane returns this task, so its caller waits for the movie area, while the texts
    // are already in place.
    Task<> LetAMemberSpeak(const DTOEventSmrQuestLane& lane, int experience)
    {
        const std::vector<int> memberIds = Lanes::GetMemberIds(lane);
        const int place = Random::Int(0, static_cast<int>(memberIds.size()));
        const auto* step =
            Master<EventSmrQuestStorygaugeMasterAccessor>().FindPrevTarget(EventId(), lane.id, experience);
        // The message ids stand in the same order as the lane's members, so one place picks both
        // the member and the words that belong to that member.
        const int messageId = Cells::Ints(step->messageIds, '|', memberIds.size())[place];
        const auto* line = Master<EventSmrQuestMessageMasterAccessor>().Find(EventId(), messageId);
        return _memberMovieArea->Play(memberIds[place], line->costume, line->memberMessage,
                                      std::to_string(line->memberVoice));
    }
};
COMPONENT(EventSmrQuestListLayoutSceneController, OnClickPrevLane, OnClickNextLane, OnClickStory)

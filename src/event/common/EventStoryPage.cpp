/*
 * Shows an event's stories as one scrolling list, with a header before each group, and opens the
 * story that is tapped. The controller gives the event's id to the scroller, which builds its rows
 * from EventStoryData::AllOf and picks a layout and a cell view for each row by isHeader. A
 * story's cell keeps a copy of its row, from which both of its click handlers work. The controller
 * then reads the count of open stories back from the scroller, so the rows have to be built first.
 */
#include "controls/badge/BadgeUnit.h"
#include "controls/button/BaseButton.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/list/RecyclingList.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/view/ui/Image.h"
#include "event/common/EventHistoryScheduler.h"
#include "event/common/EventStoryRows.h"
#include "masterdata/tables/BaseEvent.h"
#include "masterdata/tables/Message.h"
#include "resources/ResourceManager.h"
#include "rules/EventUtil.h"
#include "shell/contexts/EventContexts.h"
#include "shell/contexts/StoryContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/tooltip/YarboTooltipManager.h"

using EventStoryPageScheduler = EventHistoryScheduler<EventStorySceneContext, LayoutSceneName::EVENT_STORY>;
PAGE(EventStoryPageScheduler)

class EventStoryTitleHeaderCellView : public Component
{
public:
    Ptr<BaseText> _title;
    FIELDS(Component, _title)

    void SetData(const EventStoryData& cellData) { _title->SetText(cellData.GetHeaderTitle()); }
};
COMPONENT(EventStoryTitleHeaderCellView)

class EventStoryListCellView : public Component
{
public:
    Ptr<Node> _lockNode;
    Ptr<BaseText> _storyTitle;
    Ptr<BaseText> _storyName;
    Ptr<IconUnitComponent> _bonus;
    Ptr<BaseButton> _button;
    Ptr<BadgeUnit> _badgeUnit;
    Ptr<Node> _getIcon;
    FIELDS(Component, _lockNode, _storyTitle, _storyName, _bonus, _button, _badgeUnit, _getIcon)

    void SetData(const EventStoryData& cellData)
    {
        // Kept for the click handlers, which get no row of their own. A cell is reused for other
        // rows as the list scrolls, so everything shown has to be set again here, including what
        // is to be hidden.
        _cellData = cellData;
        const BaseDTOEventStory& story = *cellData.dtoEventStory;
        _storyTitle->SetText(story.storyTitle);
        _storyName->SetText(story.storyName);
        _lockNode->SetActive(cellData.isLock);
        _button->SetEnable(!cellData.isLock);
        _getIcon->SetActive(cellData.isRead);
        // Marks what is open and still unread; a locked story gets no badge even when it is
        // unread.
        _badgeUnit->SetActive(!cellData.isLock && !cellData.isRead);

        auto reward = DataConvertUtil::FirstRewardData(story.reward);
        // Hidden explicitly when there is no reward, or a reused cell would go on showing that of
        // its former row.
        _bonus->GetNode().SetActive(reward.has_value());
        if (!reward)
            return;
        // The event is set from the row before the icon gets the reward.
        reward->eventId = cellData.eventId;
        _bonus->SetData(*reward).Forget();
    }

    void OnClickStory()
    {
        const int eventId = _cellData.eventId;
        // The story gets a new page of this event's list as the one to go to next. The way back is
        // thus carried in the context, while the opening itself is not recorded in the history.
        OpenPage(StorySceneContext{.nextScheduler = MakePage(EventStorySceneContext{.eventId = eventId}),
                                   .storyType = StoryType::EVENT,
                                   .storyId = _cellData.dtoEventStory->id,
                                   .memberId = _cellData.dtoEventStory->categoryId,
                                   .eventId = eventId,
                                   .fromCollection = EventUtil::GetKind(eventId) == EventUtil::Kind::Mes},
                 {.force = true, .recordHistory = false});
    }

    Task<> OnClickDisable()
    {
        const std::string& type = _cellData.dtoEventStory->storyType;
        // The prologue and the epilogue have messages of their own; any other type is told of as
        // an episode.
        co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(type == "prologue" ? Msg::EVENT_PROLOGUE_LOCKED
                                                                         : type == "epilogue"
                                                                             ? Msg::EVENT_EPILOGUE_LOCKED
                                                                             : Msg::EVENT_EPISODE_LOCKED));
    }

private:
    EventStoryData _cellData;
};
COMPONENT(EventStoryListCellView, OnClickStory, OnClickDisable)

/// A list of stories, whose `cellLayout` is that of a story, and of the headers between them.
class EventStoryViewScroller : public RecyclingList
{
public:
    std::shared_ptr<const Layout> _headerLayout;
    FIELDS(RecyclingList, _headerLayout)

    void SetData(int eventId)
    {
        _rows = EventStoryData::AllOf(eventId);
        // The callbacks read _rows by index at the time a cell is needed, so _rows must not change
        // without a new SetSource: the count given here would no longer fit.
        SetSource({.count = static_cast<int>(_rows.size()),
                   .fill = [this](Node& cell, int index) { Fill(cell, _rows[index]); },
                   .layoutOf = [this](int index) -> const Layout&
                   { return _rows[index].isHeader ? *_headerLayout : *cellLayout; }},
                  true);
    }

    auto CountReleasedStory() const
    {
        // Headers are rows too and leave isLock unset, so they have to be left out by name. Before
        // SetData the result is 0.
        return std::ranges::count_if(_rows, [](const EventStoryData& row) { return !row.isHeader && !row.isLock; });
    }

private:
    static void Fill(Node& cell, const EventStoryData& row)
    {
        // Must choose by the same flag as layoutOf above, since a cell holds only the view that
        // its layout brings.
        if (row.isHeader)
            cell.Get<EventStoryTitleHeaderCellView>()->SetData(row);
        else
            cell.Get<EventStoryListCellView>()->SetData(row);
    }

    std::vector<EventStoryData> _rows;
};
COMPONENT(EventStoryViewScroller)

/// All stories of one event.
class EventStoryLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<EventStoryViewScroller> _eventStoryViewScroller;
    Ptr<Image> _imageBg;
    Ptr<Image> _imageLogo;
    Ptr<BaseText> _releaseCount;
    Ptr<Node> _collectionPhotoButton;
    FIELDS(BaseLayoutSceneController, _eventStoryViewScroller, _imageBg, _imageLogo, _releaseCount,
           _collectionPhotoButton)

    void OnClickCollection() { OpenPage(EventCollectionSceneContext{.eventId = GetScheduler()->GetEventId()}); }

protected:
    // The texts are set at once, and the returned task lets the page wait for its pictures.
    Task<> OnCreate() override
    {
        const DTOEvents& event = Master<EventsMasterAccessor>().Require(GetScheduler()->GetEventId());
        _eventStoryViewScroller->SetData(event.id);
        _collectionPhotoButton->SetActive(EventUtil::GetKind(event.id) != EventUtil::Kind::Mes);
        // Open stories out of all, without headers: ten stories in three groups, four of them
        // open, give 4/10, though the list has thirteen rows.
        _releaseCount->SetText(fmt::format("{}/{}", _eventStoryViewScroller->CountReleasedStory(),
                                           EventUtil::FindEventStory(event.id).size()));
        SetPageTitle(event.name);
        return SetEventImage(event.id);
    }

private:
    Task<> SetEventImage(int eventId)
    {
        const auto& loader = SpriteLoader::events;
        co_await loader.LoadEventBg(eventId, _imageBg);
        // Not every event has to have this picture, so its bundle is looked for first; without one
        // the logo's node is hidden and nothing is loaded.
        const bool hasPicture =
            ResourceManager::IsAssetBundleExists(loader.GetEventTexturePath(eventId) + "/event_left_img_png");
        _imageLogo->GetNode().SetActive(hasPicture);
        if (hasPicture)
            co_await loader.LoadEventLeftImage(eventId, _imageLogo, true, DestroyToken());
    }
};
COMPONENT(EventStoryLayoutSceneController, OnClickCollection)

/*
 * Shows a member's days in an event, half by half, with the state of each day's duo chance. The
 * scheduler checks the member and requests the history before the page is built. The page then
 * turns each half's schedules into HistoryDay values, and each cell works out its own state from
 * the store, the clock and the relationship. A click on a day leads to its duo chance, and a
 * separate popup lists what each clear rank gives.
 */
#include "api/endpoints/EventKrsDuoChanceRequests.h"
#include "controls/button/BaseTextButton.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/list/ListCell.h"
#include "controls/list/ScrollRectView.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "controls/text/BaseText.h"
#include "core/util/GameClock.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Image.h"
#include "event/krs/KrsUtil.h"
#include "event/krs/result/KrsViews.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventKrsCommunicationClearrank.h"
#include "masterdata/tables/EventKrsMovieMember.h"
#include "masterdata/tables/EventKrsRelationship.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Message.h"
#include "shell/contexts/EventContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "shell/popup/BasePopup.h"
#include "shell/tooltip/YarboTooltipManager.h"
#include "story/StoryUtil.h"
#include "ui/movie/MemberMovieArea.h"

class EventKrsHistoryPageScheduler
    : public PageScheduler<EventKrsHistoryTopSceneContext, LayoutSceneName::EVENT_KRS_HISTORY_TOP>
{
    Task<> Prepare() override
    {
        const int eventId = GetContext().eventId;
        const int memberId = GetContext().memberId;
        // The member is checked before the server is asked. Of the answer only `ok` is looked at
        // here; the cells later read the duo chances from the store.
        if (!KrsUtil::HasMember(eventId, memberId))
            Refuse(fmt::format("event {} has no member {}", eventId, memberId));
        if (!(co_await EventKrsDuoChanceHistoryRequest().Post({.eventId = eventId, .memberId = memberId})).ok)
            Refuse("the history is not known");
    }
};
PAGE(EventKrsHistoryPageScheduler)

namespace
{
// The rank is padded to two digits: rank 3 loads event_text_03_png.
constexpr SpriteRule<int> LoadClearRankImage{"misc/textures/100_page/event/event_text_{:02}_png"};

// Carries event and member along with the day, because neither the cell nor the static click
// handler can reach the page's context. The schedule is not owned and must outlive the list's
// items.
struct HistoryDay
{
    int eventId = 0;
    int memberId = 0;
    const DTOEventKrsSchedule* schedule = nullptr;
};
} // namespace

class DuoChanceRewardListCell : public ListCell<const DTOEventKrsCommunicationClearrank*>
{
public:
    Ptr<Image> _resultImage;
    std::vector<Ptr<IconUnitComponent>> _iconUnits;
    FIELDS(ListCell, _resultImage, _iconUnits)

protected:
    void UpdateContent(const DTOEventKrsCommunicationClearrank* const& rank) override
    {
        // UpdateContent is no coroutine and cannot await, so the picture arrives whenever its load
        // is done.
        LoadClearRankImage(rank->id, _resultImage).Forget();
        IconUnitComponent::SetRow(_iconUnits, DataConvertUtil::RewardList(rank->rewards).rewardList);
    }
};
COMPONENT(DuoChanceRewardListCell)

/// What each rank of a duo chance gives, the best first.
class EventKrsDuoChanceRewardPopup : public BasePopup
{
public:
    static inline const LayoutOf<EventKrsDuoChanceRewardPopup> LAYOUT{
        LayoutPopupName::EVENT_KRS_DUO_CHANCE_REWARD_POPUP};

    Ptr<ScrollRectView> _scrollRectView;
    FIELDS(BasePopup, _scrollRectView)

    void SetData(int eventId)
    {
        std::vector<const DTOEventKrsCommunicationClearrank*> ranks;
        // Each row goes in at the front, which turns the table's order around: ranks 1, 2, 3
        // become 3, 2, 1. The loop variable must stay a reference, since the list keeps the rows'
        // addresses.
        for (const auto& rank : Master<EventKrsCommunicationClearrankMasterAccessor>().All(eventId))
            ranks.insert(ranks.begin(), &rank);
        _scrollRectView->SetItems(std::move(ranks));
    }
};
COMPONENT(EventKrsDuoChanceRewardPopup)

class EventKrsHistoryListCell : public ListCell<HistoryDay>
{
public:
    Ptr<Node> _targetDayBase;
    Ptr<BaseText> _header;
    Ptr<BaseText> _relationshipText;
    Ptr<Image> _result;
    Ptr<BaseTextButton> _button;
    Ptr<Node> _duoChance;
    Ptr<Node> _disableImage;
    FIELDS(ListCell, _targetDayBase, _header, _relationshipText, _result, _button, _duoChance, _disableImage)

    Task<> OnClickDisable() { co_await YarboTooltipManager::Instance()->ShowPopTooltip(_disableReason); }

protected:
    // Remembers the label from the layout before UpdateContent overwrites it, so that a cell that
    // has shown a cleared day can get it back for another.
    void Initialize() override { _startLabel = _button->GetText(); }

    void UpdateContent(const HistoryDay& day) override
    {
        const DTOEventKrsSchedule& schedule = *day.schedule;
        const DTOEventKrsRelationship& relationship = KrsUtil::GetRelationship(day.eventId, day.memberId, schedule.id);
        const auto duoChance = Store<EventKrsUserDuoChance>().Get(day.memberId, schedule.id);
        // A day counts as started at its very startAt, and as over only after its endAt has
        // passed. Today is not derived from these two but asked of KrsUtil.
        const bool hasStarted = DateUtil::StringToDateTime(schedule.startAt) <= GameClock::Now();
        const bool isOver = DateUtil::StringToDateTime(schedule.endAt) < GameClock::Now();
        const bool isToday = KrsUtil::GetToday(day.eventId) == schedule.id;
        // The store may hold nothing for this day, so the entry is tested before its rank is read;
        // a rank of 0 means not cleared.
        const bool isCleared = hasStarted && duoChance && duoChance->clearRank > 0;
        // Offered only today, only until cleared, and only from a certain relationship on: were
        // the constant 2, id 1 would not do, but 2 and 3 would.
        const bool isOffered =
            isToday && !isCleared &&
            relationship.id >= KrsUtil::GetConstant(day.eventId, KrsConstant::RELEASE_DUO_CHANCE_RELATION_ID);

        _header->SetText(schedule.shortHistoryTitle);
        _relationshipText->SetText(hasStarted ? relationship.name : "---");
        _targetDayBase->SetActive(isToday);
        _disableImage->SetActive(!hasStarted);
        _duoChance->SetActive(isOffered);
        _result->GetNode().SetActive(isCleared);
        if (isCleared)
            LoadClearRankImage(duoChance->clearRank, _result).Forget();
        // The button serves two purposes: a cleared day can be read again and an offered one
        // played. A past day that was not cleared has neither, so its button is disabled.
        _button->SetEnable(isCleared || isOffered);
        _button->SetText(isCleared ? Message(Msg::EVENT_HISTORY_READ) : _startLabel);
        // Stored on each update because OnClickDisable has no access to the day.
        _disableReason = isOver ? Message(Msg::EVENT_HISTORY_DAY_OVER)
                                : Message(Msg::EVENT_HISTORY_DAY_TO_COME, schedule.shortHistoryTitle);
    }

private:
    std::string _startLabel;
    std::string _disableReason;
};
COMPONENT(EventKrsHistoryListCell, OnClickCell, OnClickDisable)

/// The days that the player has spent with a member, and their duo chances.
class EventKrsHistoryTopLayoutContoroller : public BaseLayoutSceneController
{
public:
    Ptr<Image> _imageBg;
    Ptr<MemberMovieArea> _memberMovieArea;
    Ptr<ScrollRectView> _scrollRectView;
    Ptr<TabControllerWithSelectionAnimation> _halfTab;
    FIELDS(BaseLayoutSceneController, _imageBg, _memberMovieArea, _scrollRectView, _halfTab)

    Task<> OpenDuoChanceRewardPopup() { co_await OpenPopup<EventKrsDuoChanceRewardPopup>(Context().eventId); }

protected:
    Task<> OnCreate() override
    {
        const int eventId = Context().eventId;
        // The background is awaited first, so tabs and list are filled only once it has loaded.
        co_await SpriteLoader::events.LoadEventUnderBg(eventId, _imageBg, KrsUtil::GetBgType(eventId));

        const EventKrsHalf half = KrsUtil::GetCurrentHalf(eventId);
        _scrollRectView->OnItemClicked<HistoryDay>(GotoDuoChance);
        // The enum's values double as tab indices, so the labels must stand in the order of
        // EventKrsHalf.
        _halfTab->Initialize(std::to_underlying(half), [this](int index) { ChangeTab(EventKrsHalf(index)); },
                             {Message(Msg::EVENT_FIRST_HALF), Message(Msg::EVENT_SECOND_HALF)});
        // Fills the list for the half that the tab starts on; later changes come through the
        // callback above.
        ChangeTab(half);

        const DTOEvents& event = Master<EventsMasterAccessor>().Require(eventId);
        // Before secondHalfStartAt the term is 1, and from that very moment it is 2. If no movie
        // fits the member and term, the area plays nothing.
        const int term = GameClock::Now() < DateUtil::StringToDateTime(event.secondHalfStartAt) ? 1 : 2;
        if (const auto* movie = FindMovie(Master<EventKrsMovieMemberMasterAccessor>().All(eventId), Context().memberId,
                                          &DTOEventKrsMovieMember::termCategory, term))
            co_await _memberMovieArea->Play(movie->memberId, movie->expression, std::to_string(movie->memberVoice));
    }

private:
    const EventKrsHistoryTopSceneContext& Context() const { return GetSceneContext<EventKrsHistoryTopSceneContext>(); }

    void ChangeTab(EventKrsHalf half)
    {
        std::vector<HistoryDay> days;
        for (const DTOEventKrsSchedule* schedule : KrsUtil::GetDaysOf(Context().eventId, half))
            days.push_back({Context().eventId, Context().memberId, schedule});
        _scrollRectView->SetItems(days);
        // An empty half has no day to jump to.
        if (!days.empty())
            _scrollRectView->JumpTo(KrsUtil::GetFirstShownDay(Context().eventId, half), ListAlignment::Upper);
    }

    static void GotoDuoChance(HistoryDay day)
    {
        // The page made here has the same event and member as the current one, built from the day
        // alone since a static handler has no page at hand.
        StoryUtil::GotoKrsDuoChoice(
            day.eventId, day.memberId, day.schedule->id,
            MakePage(EventKrsHistoryTopSceneContext{.eventId = day.eventId, .memberId = day.memberId}));
    }
};
COMPONENT(EventKrsHistoryTopLayoutContoroller, OpenDuoChanceRewardPopup)

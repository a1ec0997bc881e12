/*
 * Shows the chapters of one story lane with a member movie, heart gauge and love rank, and then
 * plays out what the story just read has brought. The scheduler settles which lane is in the scene
 * context, and the controller reads it from there each time. ShowLane draws the chapters from
 * stored data, asks the server to release the next one and draws again if that worked. After that
 * StoryResultDirection shows the results, opens the final chapter and may lead on to another story
 * or lane.
 */
#include "api/endpoints/EventMesStoryRequests.h"
#include "api/localsave/LocalSaveEventMes.h"
#include "controls/animation/AnimationController.h"
#include "controls/button/BaseButton.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/ColorUtil.h"
#include "core/util/GameClock.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/base/Random.h"
#include "engine/view/asset/AssetSource.h"
#include "engine/view/ui/Image.h"
#include "event/mes/EventMesStoryViews.h"
#include "event/mes/MesLanes.h"
#include "event/mes/MesStoryEnding.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventMesLane.h"
#include "masterdata/tables/EventMesStoryConditionEndbranch.h"
#include "masterdata/tables/EventMesStoryEpisode.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "rules/EventMesStoryUtil.h"
#include "shell/contexts/EventContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "shell/page/Stranded.h"
#include "shell/tooltip/YarboTooltipManager.h"
#include "story/StoryUtil.h"

using namespace EventMesStoryUtil;

class EventMesStoryScheduler : public PageScheduler<EventMesStorySceneContext, LayoutSceneName::EVENT_MES_STORY>
{
    Task<> Prepare() override
    {
        // The lane is looked up together with its event, so the pair must exist; this tests the
        // lane that was asked for, before it may be replaced below.
        if (!MesLanes::IsLaneEvent(GetEventId()) ||
            !Master<EventMesLaneMasterAccessor>().IsExistsId(GetEventId(), GetContext().laneId))
            Refuse("no such lane");
        co_await MesLanes::LoadUserInfoIfUnknown(GetEventId());
        // Zero means that no lane is being followed, and the requested one stays. Otherwise the
        // context itself is changed, so everything that later reads LaneId sees the followed lane.
        if (GetStrategyLaneId() != 0)
            GetContext().laneId = GetStrategyLaneId(); // also after a way back to a lane that has ended since
    }
};
PAGE(EventMesStoryScheduler)

/// A chapter, or the ending, on the line that leads through a lane.
class EventMesStoryChapterController final : public Component
{
public:
    // The line beside a chapter, gold for the last chapter and white for the others. A cell has
    // two of these, for the released and the unreleased look, and ShowReleased turns on one at a
    // time.
    struct LineAnim : Record
    {
        Ptr<Node> Parent;
        Ptr<Node> White;
        Ptr<Node> Gold;
        FIELDS(Record, Parent, White, Gold)

        void SetActive(bool active, bool isLast) const
        {
            Parent->SetActive(active);
            White->SetActive(!isLast);
            Gold->SetActive(isLast);
        }
    };

    Ptr<Image> _thumbnail;
    Ptr<Image> _icon;
    Ptr<BaseText> _title;
    Ptr<Node> _secretTitle; // which ending it will be is not told before
    LineAnim _enableObj;
    LineAnim _disableObj;
    Ptr<Node> _clearIcon;
    Ptr<Node> _lock;   // of an ending
    Ptr<Node> _unlock; // says the rank that is missing
    Ptr<BaseButton> _button;
    Ptr<Node> _arrow;
    Ptr<BaseText> _releaseRankText;
    Ptr<BaseText> _readFirst; // says which chapter is to be read before
    Ptr<Node> _lockRoot;
    std::shared_ptr<const Layout> _unlockAnimation;
    FIELDS(Component, _thumbnail, _icon, _title, _secretTitle, _enableObj, _disableObj, _clearIcon, _lock, _unlock,
           _button, _arrow, _releaseRankText, _readFirst, _lockRoot, _unlockAnimation)

    Task<> Initialize(int eventId, const Chapter& chapter, std::function<void()> onClick)
    {
        // Stored first, because the hints and ShowReleased below read _chapter.
        _chapter = chapter;
        _onClick = std::move(onClick);
        _title->SetText(chapter.data->storyName);
        _clearIcon->SetActive(chapter.isReaded);
        // The missing rank is announced only for ordinary chapters; an unreleased ending gets the
        // lock instead.
        _unlock->SetActive(!chapter.isReleaseRankClear && !chapter.isLastChapter);
        _lock->SetActive(!chapter.isReleased && chapter.data->endCategoryId > 0);
        _arrow->SetActive(!chapter.isLastChapter);
        _releaseRankText->SetText(Message(Msg::EVENT_MES_RELEASE_RANK, chapter.releaseRank));
        // Compares addresses of master rows. This is the chapter that StoryReleaseCheck is about
        // to ask the server for, so telling the player to read another one first would be wrong.
        const bool isDue = GetChapterToRelease(eventId, chapter.data->laneId) == chapter.data;
        _readFirst->GetNode().SetActive(WaitsForChapterBefore() && !isDue);
        _readFirst->SetText(ReadChapterBefore());
        ShowReleased(chapter.isReleased);
        // Everything above is set at once, even if the caller does not wait; the returned task
        // covers only the two images.
        return WhenAll(SpriteLoader::events.LoadMesStoryChapterIcon(eventId, chapter.data->id, _icon),
                       SpriteLoader::events.LoadMesStoryChapterThumbnail(eventId, chapter.data->id, _thumbnail));
    }

    // Opens a cell that UpdateContent has drawn as closed. The lock goes as the animation starts,
    // and the button works only once it has ended.
    Task<> FinalChapterUnlock()
    {
        auto& animation = *_unlockAnimation->Instantiate(*_lockRoot).Get<AnimationController>();
        _lock->SetActive(false);
        co_await animation.WaitForEnd();
        ShowReleased(true);
    }

    void OnClick() { _onClick(); }

    Task<> OnClickDisable()
    {
        // A tap on a closed chapter is answered only when reading the previous one would help. For
        // a missing rank or an ending nothing pops up.
        if (WaitsForChapterBefore())
            co_await YarboTooltipManager::Instance()->ShowPopTooltip(ReadChapterBefore());
    }

private:
    /// Its rank is reached, and only that chapter is missing.
    bool WaitsForChapterBefore() const
    {
        // The first chapter has none before it, hence the test for more than 1.
        return !_chapter.isReleased && _chapter.isReleaseRankClear && !_chapter.isLastChapter &&
               _chapter.data->conditionLoveRankId > 1;
    }
    std::string ReadChapterBefore() const
    {
        // The rank id doubles as the chapter's number here: a chapter with 4 asks for chapter 3 to
        // be read. With 1 the text would name chapter 0, but it is then kept hidden.
        return Message(Msg::EVENT_MES_READ_CHAPTER_FIRST, _chapter.data->conditionLoveRankId - 1);
    }

    // The state is a parameter because FinalChapterUnlock opens a cell whose own copy still says
    // unreleased.
    void ShowReleased(bool isReleased)
    {
        _button->SetEnable(isReleased);
        _enableObj.SetActive(isReleased, _chapter.isLastChapter);
        _disableObj.SetActive(!isReleased, _chapter.isLastChapter);
        _icon->SetColor(isReleased ? Color() : ColorUtil::StringToColor("A2A8AC"));
        _thumbnail->SetSaturation(isReleased ? 1 : 0.2f);
        // Only an ending hides its title; other closed chapters show theirs in the dimmed look.
        const bool isSecret = _chapter.isLastChapter && !isReleased;
        _title->GetNode().SetActive(!isSecret);
        _secretTitle->SetActive(isSecret);
    }

    Chapter _chapter;
    std::function<void()> _onClick;
};
COMPONENT(EventMesStoryChapterController, OnClick, OnClickDisable)

/// The chapters of the lane that the player follows, and what has come of the one that he has just read.
class EventMesStoryLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<EventMesStoryMemberMovieController> _memberMovie;
    Ptr<Node> _chapterRoot;
    std::shared_ptr<const Layout> _chapterLayout;
    Ptr<EventMesHeartGauge> _gauge;
    Ptr<BaseText> _memberName;
    Ptr<BaseText> _loveRankText;
    Ptr<BaseButton> _LoveRankButton;
    Ptr<Node> _loveRankDisable;
    Ptr<Image> _bg;
    FIELDS(BaseLayoutSceneController, _memberMovie, _chapterRoot, _chapterLayout, _gauge, _memberName, _loveRankText,
           _LoveRankButton, _loveRankDisable, _bg)

    void OnClickQuestButton() { OpenPage(EventMesQuestListSceneContext{.eventId = EventId()}); }
    Task<> OnClickEndSituationCheckButton() { co_await OpenPopup<MesStoryEndingListDialog>(EventId(), LaneId()); }

    Task<> OnClickLoveRankDisable()
    {
        co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::COMMON_TXT_EVENT_END));
    }

protected:
    Task<> OnCreate() override
    {
        // The lane is shown before the results start, since ShowLane decides whether _lastChapter
        // is set. The results wait for the player's taps, so they run on their own and do not hold
        // up the creation of the page.
        co_await SpriteLoader::events.LoadEventBg(EventId(), _bg);
        co_await ShowLane();
        StoryResultDirection().Forget();
    }

private:
    // A reference to the live context: StoryResultDirection changes the lane through it, and
    // ShowResults empties its parameters.
    EventMesStorySceneContext& Context() const { return GetSceneContext<EventMesStorySceneContext>(); }
    int EventId() const { return Context().eventId; }
    int LaneId() const { return Context().laneId; }
    const DTOEvents& EventRow() const { return Master<EventsMasterAccessor>().Require(EventId()); }
    std::vector<int> MemberIds() const
    {
        // The row is used without a null test, so LaneId must name a lane of this event whenever
        // this is called.
        return GetMemberIds(*Master<EventMesLaneMasterAccessor>().Find(EventId(), LaneId()));
    }

    // Serves both the first display and a change of lane, so all that depends on the lane is set
    // again here.
    Task<> ShowLane()
    {
        const std::vector<int> memberIds = MemberIds();
        co_await _memberMovie->Play(memberIds, MesLanes::MovieName(EventId(), LaneId()));
        std::string names;
        // Joins the names of those members that are found, as in "A & B"; one without a row is
        // left out together with its separator.
        for (const int memberId : memberIds)
            if (const DTOMember* member = Master<MemberMasterAccessor>().Find(memberId))
                names += (names.empty() ? "" : " & ") + member->nameRoman;
        _memberName->SetText(names);
        UpdateContent(); // before the request too, which may fail
        if (co_await StoryReleaseCheck())
            UpdateContent();
    }

    /// True when a chapter was released.
    Task<bool> StoryReleaseCheck()
    {
        const DTOEventMesStoryEpisode* chapter = GetChapterToRelease(EventId(), LaneId());
        // Releases are asked for only in the lane that the player follows. Looking at another lane
        // sends no request.
        if (!chapter || LaneId() != GetStrategyLaneId())
            co_return false;
        const auto answer = co_await EventMesStoryReleaseRequest().Post({.eventId = EventId(), .storyId = chapter->id});
        // The page may have been destroyed during the request. Throwing here also ends ShowLane,
        // before it would touch the widgets again.
        DestroyToken().ThrowIfCancelled();
        co_return answer.ok;
    }

    void UpdateContent()
    {
        // The exact moment of endAt already counts as ended.
        const bool hasEnded = GameClock::Now() >= DateUtil::StringToDateTime(EventRow().endAt);
        _LoveRankButton->SetEnable(!hasEnded);
        _loveRankDisable->SetActive(hasEnded);
        _loveRankText->SetText(Message(Msg::EVENT_MES_LOVE_RANK, GetLoveRank(EventId())));
        _gauge->SetGauge(GetHeartGaugeValue(EventId()));

        // The cells are rebuilt from scratch, since this can run twice in one visit. _lastChapter
        // points to one of them and must be cleared along with them.
        _chapterRoot->DestroyChildren();
        _lastChapter = {};
        // A copy on purpose: the released flag may be changed below for the cell alone, while the
        // stored data stays as it is.
        for (Chapter chapter : GetChapters(EventId(), LaneId()))
        {
            auto& cell = *_chapterLayout->Instantiate(*_chapterRoot).Get<EventMesStoryChapterController>();
            // A final chapter whose opening has not been seen is drawn closed at first and
            // remembered, so that StoryResultDirection can open it before the player's eyes.
            if (chapter.isLastChapter && chapter.isReleased &&
                !LocalSaveEventMes::Instance().IsSawLastChapterUnlockDirection())
            {
                chapter.isReleased = false;
                _lastChapter = &cell;
            }
            // The callback takes the id by value, as the loop's chapter is gone by the time of a
            // click.
            cell.Initialize(EventId(), chapter, [this, storyId = chapter.data->id] { GoToStoryScene(storyId); })
                .Forget();
        }
    }

    void GoToStoryScene(int storyId)
    {
        // The story is started with the member whose movie is on screen at that moment.
        StoryUtil::GoToStoryScene(StoryType::EVENT, _memberMovie->currentMemberId, storyId, EventId(), GetScheduler());
    }

    // The order matters: results first, then the opening of the ending, and only then a step that
    // leaves the page or redraws it.
    Task<> StoryResultDirection()
    {
        co_await ShowResults();
        if (_lastChapter)
        {
            co_await _lastChapter->FinalChapterUnlock();
            // Saved after the animation, so one that was cut short is played again on the next
            // visit.
            LocalSaveEventMes::Instance().SaveSawLastChapterUnlockDirection();
        }
        // The player may have gone elsewhere during the waits above; a second page or a dialog
        // must not open then.
        if (IsBeingLeft(this))
            co_return;

        // A complete story that is released but unread goes before the choice of a lane. Zero
        // means there is none. The dialog comes last in its condition, so it is opened only after
        // an ending was read and another run is within reach.
        if (const int superHappy = GetCompleteStoryIdInProcessIfReleased(EventId(), LaneId());
            superHappy != 0 && !IsReadedInProcess(superHappy))
            GoToStoryScene(superHappy);
        else if (IsEndStoryReadedInProcess(EventId(), LaneId()) && IsRunWithinReach(EventId(), LaneId()) &&
                 co_await Ask<MesStoryLaneSelectDialog>(EventId(), LaneId()))
        {
            // The followed lane is read anew after the dialog was accepted. The page stays open
            // and is redrawn for that lane.
            Context().laneId = GetStrategyLaneId();
            co_await ShowLane();
        }
    }

    /// What the story player has left in the context, once, while the music pauses.
    Task<> ShowResults()
    {
        // All three are taken out before the first wait, so coming back to this context does not
        // play them again.
        const auto result = std::exchange(Context().storyResultAnimationParameter, {});
        const auto ending = std::exchange(Context().endStoryAnimationParameter, {});
        const auto complete = std::exchange(Context().chapterCompleteAnimationParameter, {});
        if (!result && !ending && !complete)
            co_return;

        // Built only when there is something to show. The destructor resumes the music even if a
        // view is cancelled by an exception.
        struct PausedMusic
        {
            PausedMusic() { YarboSoundManager::Instance().PauseBgm(); }
            ~PausedMusic() { YarboSoundManager::Instance().ResumeBgm(); }
        } const pause;
        const std::vector<int> memberIds = MemberIds();
        const int memberId = Random::Pick(memberIds);
        if (result)
        {
            // The stored points already include the gain, so the start of the gauge is worked out
            // backwards: 120 hearts after a gain of 20 run from 100 to 120.
            const int hearts = Store<EventMesUserStoryProcess>().GetData().heartPoint;
            const int full = Master<EventMesStoryConditionEndbranchMasterAccessor>().FindMaxHeartPoint(EventId());
            co_await Ask<EventMesStoryResultView>({.resultType = result->choseStoryResultType,
                                                   .eventId = EventId(),
                                                   .memberId = memberId,
                                                   .beforePoint = hearts - result->choseHeartPoint,
                                                   .afterPoint = hearts,
                                                   .maxPoint = full});
        }
        // Each view is awaited before the next, so they appear one after another: result, ending,
        // completion.
        if (ending)
            co_await Ask<EventMesEndReadAnimViewController>(EventId(), memberIds, ending->endCategoryId);
        if (complete)
            co_await Ask<EventMesChapterCompleteView>(complete->completeType);
    }

    Ptr<EventMesStoryChapterController> _lastChapter; // while its unlocking is still to be shown
};
COMPONENT(EventMesStoryLayoutSceneController, OnClickQuestButton, OnClickEndSituationCheckButton,
          OnClickLoveRankDisable)

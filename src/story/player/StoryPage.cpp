/*
 * Prepares a story, has it read and then decides where the reader goes. StoryPageScheduler checks
 * that the script and a title exist, parses the script and downloads what its rows name; the scene
 * controller then moves the script into _storyManager, which calls back when the story is
 * finished. From there OnStoryFinish runs FinishStory: the tutorial step, or the report with its
 * rewards and then the phone page, the next story or NextScene. In the scene context, readTrial
 * leaves out both the start request and the report, and isDuoChoice takes the rewards from the
 * choices.
 */
#include "api/endpoints/EventKrsDuoChanceRequests.h"
#include "api/userdata/UserInfo.h"
#include "controls/sound/YarboSoundManager.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Log.h"
#include "masterdata/Master.h"
#include "masterdata/tables/LoveStory.h"
#include "popup/reward/RewardListPopup.h"
#include "resources/ResourceManager.h"
#include "rules/TutorialManager.h"
#include "shell/YarboManager.h"
#include "shell/contexts/TitleContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "shell/page/Stranded.h"
#include "shell/popup/MessagePopup.h"
#include "story/StoryUtil.h"
#include "story/player/StoryController.h"
#include "story/player/StoryEventExtras.h"
#include "story/player/StoryReport.h"
#include "story/script/StoryScript.h"

class StoryPageScheduler : public PageScheduler<StorySceneContext, LayoutSceneName::STORY>
{
public:
    std::vector<StoryData> script; // until the page takes it

private:
    Task<> Prepare() override
    {
        const StorySceneContext& story = GetContext();
        const std::string path = StoryUtil::GetStoryCSVPath(story.storyType, story.storyId, story.memberId,
                                                            story.eventId, story.isDuoChoice);
        if (!ResourceManager::IsAssetBundleExists(path) || !HasTitle(story))
            Refuse(fmt::format("there is no story {} of member {} or event {}", story.storyId, story.memberId,
                               story.eventId));

        script = co_await LoadCsv(path);
        // The script must be parsed by now, since the names to download are taken from its rows.
        co_await StoryDownloadTask(path);
        if (story.isDuoChoice && !story.readTrial)
            co_await EventKrsDuoChanceStartTask();
    }

    static bool HasTitle(const StorySceneContext& story)
    {
        // Only whether the lookup throws matters; the title itself is dropped. Anything but a
        // runtime_error goes on to the caller.
        try
        {
            StoryUtil::GetStoryTitle(story.storyType, story.storyId, story.memberId, story.eventId, story.isDuoChoice);
            return true;
        }
        catch (const std::runtime_error&)
        {
            return false;
        }
    }

    static Task<std::vector<StoryData>> LoadCsv(std::string path)
    {
        co_return StoryUtil::ParseCsv((co_await ResourceManager::LoadAssetAsync<TextAsset>(path))->text);
    }

    /// The story is told without what the catalog lacks.
    Task<> StoryDownloadTask(std::string path)
    {
        // A set, so a picture named by ten rows is checked once, and then logged or downloaded
        // once.
        std::set<std::string> named;
        for (const StoryData& row : script)
            for (std::string& name : StoryUtil::GetAssetNames(row))
                named.insert(std::move(name));

        ResourceManager::Names downloadList;
        for (const std::string& name : named)
            if (ResourceManager::IsAssetBundleExists(name))
                downloadList.push_back(name);
            else
                LogError("{} names {}, which there is not", path, name);
        // This method is no coroutine: the names are gathered during the call, and the task given
        // back is the download's own.
        return ResourceManager::DownloadAsset(std::move(downloadList), {.includeDependencies = true});
    }

    Task<> EventKrsDuoChanceStartTask()
    {
        const StorySceneContext& story = GetContext();
        // With every choice already selected no request is sent, and the story opens all the same.
        if (Store<EventKrsUserDuoChance>().IsEveryChoiceSelected(story.eventId, story.memberId, story.storyId))
            co_return;
        const auto started = co_await EventKrsDuoChanceStartRequest().Post(
            {.eventId = story.eventId, .memberId = story.memberId, .scheduleId = story.storyId});
        if (!started.ok)
            Refuse("the duo chance was not started");
    }
};
PAGE(StoryPageScheduler)

/// Has a story read, tells the server, shows the reward, and leaves.
class StoryLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<StoryController> _storyManager;
    std::string _duoChanceBgm;
    FIELDS(BaseLayoutSceneController, _storyManager, _duoChanceBgm)

protected:
    Task<> OnCreate() override
    {
        StopBgm();
        if (Story().isDuoChoice && !_duoChanceBgm.empty())
            YarboSoundManager::Instance().PlayBgm(_duoChanceBgm);

        // The cast is unchecked, so the page's scheduler must be a StoryPageScheduler. The rows
        // are moved out, not copied, so they can be taken only once.
        auto& script = static_cast<StoryPageScheduler&>(*GetScheduler()).script;
        co_await _storyManager->Initialize(Story(), std::move(script), [this] { OnStoryFinish().Forget(); });

        // It outlives the page, since the next story may have set its own by the time this one is destroyed.
        YarboManager::Instance()->blockBack = false;
        // Captures a copy of the controller's pointer instead of this, and tests it at each press,
        // because the page may be gone by then.
        YarboManager::Instance()->overrideBackKeyForStory = [story = _storyManager]
        {
            if (story)
                story->BackKey();
        };
    }

private:
    const StorySceneContext& Story() const { return GetSceneContext<StorySceneContext>(); }
    static void StopBgm() { YarboSoundManager::Instance().StopBgm(); }

    Task<> OnStoryFinish()
    {
        try
        {
            co_await FinishStory();
        }
        catch (...)
        {
            // A report that fails must not leave the reader on the end card, however he has closed its error.
            if (!IsBeingLeft(this))
                NextScene();
            // A handler cannot use co_await, so the check is started here and left to run, while
            // the normal way out below waits for it.
            if (Exists())
                LeaveIfStranded(this).Forget();
            // The page moves on first, but the error still leaves the task.
            throw;
        }
        co_await LeaveIfStranded(this);
    }

    Task<> FinishStory()
    {
        // The tutorial has its own way out: the usual report, the reward popup and the question
        // about a next story are all passed over, and NextScene depends on the tutorial step
        // alone.
        if (!Store<UserInfo>().IsCompleteTutorial())
        {
            if (co_await ClearTutorialStep())
                NextScene();
            co_return;
        }
        if (!Story().readTrial)
            co_await PostStoryRead();

        // Looked up after the report, so that whatever the report changed in the user's stories is
        // counted. The phone page goes first: with shouldGotoPhoneScene set, the reader is not
        // asked even if a next story was found.
        const int nextStoryId = StoryReport::GetNextStoryData(Story());
        if (Story().shouldGotoPhoneScene)
            GotoPhoneScene();
        else if (nextStoryId != 0 && co_await PopupNextStoryConfirm(nextStoryId))
            PlayNextStory(nextStoryId);
        else
            NextScene();
    }

    Task<bool> ClearTutorialStep()
    {
        // A story of another type has no tutorial step to clear and counts as a success, so the
        // caller goes on.
        if (Story().storyType != StoryType::LOVE)
            co_return true;
        const DTOLoveStory* story = Master<LoveStoryMasterAccessor>().Find(Story().memberId, Story().storyId);
        co_return co_await TutorialManager::UpdateTutorialStoryClear(story->episode, story->number,
                                                                     UserStoryData::GetReadInfo());
    }

    Task<> PostStoryRead()
    {
        // A duo choice sends no read report here; its rewards are those that the extras gathered
        // from the choices.
        std::vector<RewardModel> rewards = Story().isDuoChoice
                                               ? _storyManager->Extras().GetChoiceRewards()
                                               : co_await StoryReport::Post(Story(), UserStoryData::GetReadInfo());
        // The page may have been destroyed during the report. Throwing here keeps a popup from
        // opening for it, and the exception ends up in the handler of OnStoryFinish.
        DestroyToken().ThrowIfCancelled();
        if (!rewards.empty())
            co_await ShowRewardPopup(std::move(rewards));
    }

    Task<> ShowRewardPopup(std::vector<RewardModel> rewards)
    {
        const StorySceneContext& story = Story();
        // May be empty for a story without a number; the popup then uses the general text, which
        // needs none.
        const std::string number =
            StoryUtil::GetStoryNumText(story.storyType, story.storyId, story.memberId, story.eventId);
        return RewardListPopup::ShowRewardListPopup({.title = Message(Msg::COMMON_TXT_REWARD_CONFIRM),
                                                     .description = number.empty()
                                                                        ? Message(Msg::COMMON_TXT_REWARDS_RECEIVED)
                                                                        : Message(Msg::STORY_READ_REWARD, number),
                                                     .rewards = std::move(rewards)});
    }

    Task<bool> PopupNextStoryConfirm(int storyId)
    {
        // The type can be fixed, because GetNextStoryData gives a story other than 0 only for an
        // event.
        const std::string number = StoryUtil::GetStoryNumText(StoryType::EVENT, storyId, 0, Story().eventId);
        return Ask<MessagePopup>({.title = Message(Msg::STORY_NEXT_TITLE),
                                  .message = Message(Msg::STORY_READ_NEXT, number),
                                  .isSpaceClickClose = false});
    }

    void PlayNextStory(int storyId)
    {
        StopBgm();
        // Only these fields are handed on; the others, such as readTrial and skipTitle, fall back
        // to their defaults. Passing nextScheduler along lets a chain of stories end at the page
        // the first one was meant to lead to.
        OpenPage(StorySceneContext{.nextScheduler = Story().nextScheduler,
                                   .storyType = StoryType::EVENT,
                                   .storyId = storyId,
                                   .memberId = Story().memberId,
                                   .eventId = Story().eventId},
                 {.force = true, .recordHistory = false});
    }

    void GotoPhoneScene()
    {
        StopBgm();
        OpenPage(TutorialTelephonePageContext{.memberId = Story().memberId, .nextScheduler = Story().nextScheduler});
    }

    void NextScene()
    {
        StopBgm();
        if (const SceneSchedulerPtr next = Story().nextScheduler)
        {
            // Must come before OpenPage, since it writes the results into the context that the
            // next page will read. Pages with another kind of context are opened as they are.
            if (const auto lane = next->GetSceneContext<EventMesStorySceneContext>())
                StoryReport::UpdateNextSceneContextIfNeeded(Story(), _storyManager->Extras().GetChoiceResult(), *lane);
            next->addScene = false;
            OpenPage(next);
        }
        else
            GoBack();
    }
};
COMPONENT(StoryLayoutSceneController)

#pragma once

#include "core/corelib/SingletonComponent.h"
#include "core/util/YarboEnum.h"
#include "shell/page/YarboLayoutSceneController.h"

/// Changes the pages; others say OpenPage and GoBack (see OpenPage.h).
///
/// A page is prepared first, behind a transition; then it takes its place. One that fails before that leaves the old
/// page on screen and usable.
class YarboUiChangeSceneManager : public SingletonComponent<YarboUiChangeSceneManager>
{
public:
    enum class ChangeSceneStatus : int
    {
        START = 0,
        CHANGING = 1,
        FINISH = 2,
    };

    /// `addScene` puts the page on top of the current one. The page that is already on screen is only opened again with
    /// `forceChangeScene`.
    void ProcessScene(SceneSchedulerPtr scheduler, bool addScene = false, bool forceChangeScene = false);
    /// Loads the main scene first if it is not there, and forgets which pages were open.
    Task<> ProcessEngineScene(SceneSchedulerPtr scheduler);
    /// Goes back to the page before this one, or to my page when there is none.
    Task<> BackScene();

    inline static Event<> onPageAskedFor;

    /// While the tasks of a page run.
    bool IsSceneChanging() const;
    ChangeSceneStatus GetChangeSceneStatus() const { return _changeSceneStatus; }
    bool IsChangeSceneFinished() const;
    const std::string& GetCurrentSceneName() const { return _currentSceneName; }
    const SceneSchedulerPtr& CurrentSceneScheduler() const { return _scheduler; }

    YarboLayoutSceneController* GetController() const { return _yarboLayoutSceneController; }
    void SetYarboLayoutSceneController(YarboLayoutSceneController* controller);

    /// The page before the current one in the history; null when there is none.
    SceneSchedulerPtr GetPrevSceneScheduler() const { return _yarboLayoutSceneController->GetPrevSceneScheduler(); }
    /// Drops the latest pages of the history up to the wanted one.
    void RemoveSceneHistoryUntil(const std::function<bool(const BaseSceneTaskScheduler&)>& isWanted)
    {
        _yarboLayoutSceneController->RemoveSceneHistoryUntil(isWanted);
    }

    // What the page on screen wants of the notice banners; false without a page.
    bool IsCurrentSceneNotificationDisplay() const;
    bool IsCurrentSceneRewardConvertedNotificationDisplay() const;
    bool IsCurrentSceneClearConvertedRewardNotification() const;

    /// The picture behind the pages.
    void SetBgImage(std::string path) { _yarboLayoutSceneController->SetSceneBgImage(std::move(path)).Forget(); }
    void HideScene() { _yarboLayoutSceneController->GetRoot().SetActive(false); }
    void ShowScene() { _yarboLayoutSceneController->GetRoot().SetActive(true); }

protected:
    void Update() override;

private:
    Task<> Prepare(SceneSchedulerPtr scheduler);
    Task<> ChangeScene(SceneSchedulerPtr scheduler);
    Task<> PutInPlace(SceneSchedulerPtr scheduler);
    /// Takes what covers the screen away from the page that stands now.
    Task<> Finish();

    Ptr<YarboLayoutSceneController> _yarboLayoutSceneController;
    SceneSchedulerPtr _scheduler; // of the page that is being opened, or was last
    std::string _currentSceneName;
    std::optional<std::vector<SceneSchedulerPtr>> _historyBeforeBack; // while a step back is under way
    ChangeSceneStatus _changeSceneStatus = ChangeSceneStatus::START;
    Semaphore _oneAtATime; // pages take their place one after the other
};

#pragma once

#include "core/util/YarboEnum.h"
#include "engine/view/ui/Image.h"
#include "shell/page/BaseSceneTaskScheduler.h"

class BaseLayoutSceneController;

namespace engine
{
class Layout;
}

/// The page area: the page on screen, the pages under it, and the way back.
///
/// Usually one page stands there alone. A page that was added lies on top of the others, which stay as they were and
/// are asleep meanwhile.
class YarboLayoutSceneController : public Component
{
public:
    Ptr<Node> _root;        // the whole area, with the canvas of the pages
    Ptr<Node> _contentRoot; // the parent of the pages
    OptionalPtr<Image> _sceneBgImage;
    FIELDS(Component, _root, _contentRoot, _sceneBgImage)

    void Init();
    /// Forgets the current page and the history, but leaves the pages standing.
    void Reset();

    Node& GetRoot() const { return *_root; }
    const SceneSchedulerPtr& GetCurrentScheduler() const { return _currentScheduler; }
    /// Null before the first page.
    BaseLayoutSceneController* GetCurrentController() const;
    std::string GetCurrentSceneName() const;

    // ---- Pages, for the page change manager ----

    Node& CreateMainContent(const Layout& layout) const;
    /// Replaces all pages.
    Task<> ChangeScene(SceneSchedulerPtr scheduler);
    /// Puts the page on top.
    Task<> AddScene(SceneSchedulerPtr scheduler);
    /// Takes the top page away and wakes the one below, whose scheduler is given.
    void PopScene(SceneSchedulerPtr below);

    void SetPadding(SceneSafeAreaType type);
    Task<> SetSceneBgImage(std::string path);

    // ---- History ----

    void AddHistory(SceneSchedulerPtr scheduler);
    const std::vector<SceneSchedulerPtr>& GetHistory() const { return _sceneHistory; }
    void SetHistory(std::vector<SceneSchedulerPtr> history) { _sceneHistory = std::move(history); }
    void ClearSceneHistory() { _sceneHistory.clear(); }
    int GetHistoryCount() const { return static_cast<int>(_sceneHistory.size()); }
    /// Leaves the current page out; null when there is nothing before it.
    SceneSchedulerPtr GetAndRemoveBackSceneSchedule();
    SceneSchedulerPtr GetPrevSceneScheduler() const;
    void RemoveSceneHistoryUntil(const std::function<bool(const BaseSceneTaskScheduler&)>& isWanted);

private:
    struct Page
    {
        Ptr<Node> content;
        SceneSchedulerPtr scheduler;
    };
    static constexpr std::size_t _maxSceneListCount = 5;

    std::vector<Page> _pages; // bottom first; only the last is awake
    std::vector<SceneSchedulerPtr> _sceneHistory;
    SceneSchedulerPtr _currentScheduler;
    std::optional<SceneSafeAreaType> _currentSafeAreaType;
};

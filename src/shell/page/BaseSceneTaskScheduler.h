#pragma once

#include "engine/base/Node.h"
#include "shell/page/BaseTaskScheduler.h"
#include "shell/page/BaseUISceneContext.h"

/// What a page loads. Two schedulers with the same name are the same page.
struct SceneSettingData
{
    std::string sceneName; // the bundle of its layout
};

/// Prepares one page and remembers how it was opened. Pages derive BaseChangeSceneTaskScheduler.
class BaseSceneTaskScheduler : public BaseTaskScheduler
{
public:
    virtual SceneSettingData GetSceneSettingData() const = 0;

    std::shared_ptr<BaseUISceneContext> sceneContext;
    Ptr<Node> mainContent; // the page itself, while it stands
    bool recordHistory = true;
    bool clearHistory = false;
    bool isOnlyClearHistoryAtFirstTime = false; // a later return keeps the history
    bool addScene = false;                      // opened on top of the page before
    bool forceChangeScene = false;
    std::function<void()> popSceneCallBack; // when the page was on top of another and is left

protected:
    void Init() override {}
};

using SceneSchedulerPtr = std::shared_ptr<BaseSceneTaskScheduler>;

/// The base of every page's scheduler:
///
///     class CardTopScheduler : public BaseChangeSceneTaskScheduler<CardTopSceneContext>
///     {
///         SceneSettingData GetSceneSettingData() const override { return {LayoutSceneName::CARD_TOP}; }
///         void Init() override { Add<CardListTask>(); }
///     };
template<class Context>
class BaseChangeSceneTaskScheduler : public BaseSceneTaskScheduler
{
public:
    BaseChangeSceneTaskScheduler() { sceneContext = std::make_shared<Context>(); }

    /// Null when the page was given a context of another type.
    std::shared_ptr<Context> GetSceneContext() const { return std::dynamic_pointer_cast<Context>(sceneContext); }
};

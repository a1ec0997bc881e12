#pragma once

#include "engine/base/Engine.h"
#include "engine/base/Node.h"
#include "shell/page/BaseLayoutSceneController.h"

#include <doctest/doctest.h>

/// A page that does nothing but tell what happens to it.
class TestPage : public BaseLayoutSceneController
{
public:
    inline static std::vector<std::string> events;
    inline static bool fails = false; // when it is created

    void ReactiveBySceneBack() override;

protected:
    Task<> OnCreate() override;
    void Destroyed() override;
};

/// Opens one of the pages "a", "b" and so on, or the title page.
class TestScheduler : public BaseChangeSceneTaskScheduler<BaseUISceneContext>
{
public:
    explicit TestScheduler(std::string page) : page(std::move(page)) {}
    SceneSettingData GetSceneSettingData() const override { return {page}; }

    std::string page;
    std::function<Task<>()> task; // what has to be done before

protected:
    Task<> Prepare() override { return task ? task() : Task<>(); }
};

/// The game after its start: main scene, managers and layers, from the layouts in assets/ but without their pictures.
class GameScreen
{
public:
    GameScreen();
    ~GameScreen();

    static void Step(double seconds);
    static void StepUntil(const std::function<bool()>& condition);
    template<class T>
    static T Finish(Task<T> task)
    {
        StepUntil([&] { return task.IsDone(); });
        return std::move(task).operator co_await().await_resume();
    }

    /// Opens a page and waits until it stands or was given up.
    static std::shared_ptr<TestScheduler> Open(const std::string& page, bool addScene = false);
    static void Finished();

    static void Tap(Node& node);
    /// A node by its name, wherever it is.
    static Node& Get(std::string_view name);
    static Node& In(Node& node, std::string_view path);

    std::vector<std::string> errors; // of the log
};

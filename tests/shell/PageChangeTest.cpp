/*
 * Checks how pages are opened, stacked, left and returned to, also when a step fails or two
 * requests overlap. Schedulers carry the requests to the page manager, while TestPage writes its
 * creation, return and end into one static list that the tests compare in order. That list
 * outlives a test, so it is cleared right before the part under examination. Most cases end by
 * asking whether the game can still be used, since a forgotten indicator or blocking layer would
 * lock the player out.
 */
#include "core/util/YarboLayoutPathConfig.h"
#include "shell/Scenes.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/page/OpenPage.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/screen/YarboResolutionManager.h"
#include "tests/support/GameScreen.h"

using Lines = std::vector<std::string>;

namespace
{

YarboUiChangeSceneManager& Pages()
{
    return *YarboUiChangeSceneManager::Instance();
}

std::string Current()
{
    // Asks the controller, which knows the page that really stands there; the manager keeps a name
    // of its own.
    return Pages().GetController()->GetCurrentSceneName();
}

/// Whether the player can go on: nothing waits, and a touch reaches the page.
bool IsUsable()
{
    // Moves the game on by half a second, so that a cover still fading out is not mistaken for a
    // lock. Whatever must be seen in the present frame has to be checked before this call.
    GameScreen::Step(0.5);
    return !YarboIndicatorManager::Instance()->IsShow() && !Pages().IsSceneChanging() &&
           !GameScreen::Get("Layers/Transitions/BlockLayer").IsActive();
}

} // namespace

TEST_CASE("the game starts with its managers and opens the title page")
{
    const GameScreen screen;
    CHECK(screen.errors == Lines{});
    CHECK(Current() == YarboLayoutPathConfig::LayoutSceneName::TOP);
    CHECK(GameScreen::Get("TopInitManagers").tag == "TopInitManagersTag");
    CHECK(IsUsable());
}

TEST_CASE("pages replace each other, and the way back leads over them")
{
    const GameScreen screen;
    GameScreen::Open("a");
    GameScreen::Open("b");
    TestPage::events.clear();
    // With true the page is added over the present one, which stays alive; that is why no "gone b"
    // is expected.
    GameScreen::Open("c", true);
    GameScreen::Open("d", true);
    CHECK(TestPage::events == Lines{"create c", "create d"});

    const auto back = []
    {
        // The task covers the step back itself, and Finished lets the rest of the page change run
        // out before the name is read.
        GameScreen::Finish(Pages().BackScene());
        GameScreen::Finished();
        return Current();
    };
    TestPage::events.clear();
    CHECK(back() == "c"); // as it was left
    CHECK(back() == "b");
    // A page added on top gives way to the living one below it, which is told of its return before
    // the upper one goes.
    CHECK(TestPage::events == Lines{"again c", "gone d", "again b", "gone c"});
    TestPage::events.clear();
    // Page "b" had replaced "a" without being added, so "a" no longer existed and has to be
    // created again.
    CHECK(back() == "a"); // built anew
    CHECK(TestPage::events == Lines{"create a", "gone b"});
    CHECK(IsUsable());
}

TEST_CASE("a step back from an unrecorded page leads to the page before it")
{
    const GameScreen screen;
    GameScreen::Open("a");
    GameScreen::Open("b");
    const auto unrecorded = std::make_shared<TestScheduler>("c");
    // The history stays at a, b while "c" is shown. A step back must therefore lead to "b" and not
    // skip to "a".
    unrecorded->recordHistory = false;
    const auto back = []
    {
        GoBack();
        GameScreen::Finished();
        return Current();
    };
    Pages().ProcessScene(unrecorded);
    GameScreen::Finished();
    CHECK(back() == "b");
    CHECK(back() == "a"); // b kept its place, though it was not recorded again
}

TEST_CASE("two steps back at once are one")
{
    const GameScreen screen;
    GameScreen::Open("a");
    GameScreen::Open("b", true);
    GameScreen::Open("c", true);
    // Both are asked for with no frame between them, so the second meets a change already under
    // way. Had both counted, the game would end on "a".
    const auto first = Pages().BackScene();
    const auto second = Pages().BackScene();
    GameScreen::StepUntil([&] { return first.IsDone() && second.IsDone(); });
    CHECK(Current() == "b");
    CHECK(Pages().GetController()->GetCurrentController()->GetNode().IsActiveInTree());
    CHECK(IsUsable());
}

TEST_CASE("a step back that fails leaves the history as it was")
{
    const GameScreen screen;
    GameScreen::Open("a");
    // The history keeps this very scheduler, so a task given to it later runs when the step back
    // prepares "b" again.
    const auto middle = GameScreen::Open("b");
    GameScreen::Open("c");
    const auto back = []
    {
        GoBack();
        GoBack(); // a double tap
        GameScreen::Finished();
        return Current();
    };
    // The preparation of "b" is called off, so "c" must stay and "b" must keep its place in the
    // history for the next try.
    middle->task = []() -> Task<> { throw Cancelled(); };
    CHECK(back() == "c");
    middle->task = nullptr;
    CHECK(back() == "b");
    CHECK(back() == "a");
}

TEST_CASE("the main scene can be left and loaded again")
{
    const GameScreen screen;
    GameScreen::Open("a");
    GameScreen::Open("b");
    Scenes::Unload(Scenes::MAIN);
    // Gives the unloading a frame to happen before the scene is asked for again.
    GameScreen::Step(0.1);
    GameScreen::Finish(Pages().ProcessEngineScene(std::make_shared<TestScheduler>("c")));
    GameScreen::Finished();
    CHECK(screen.errors == Lines{});
    CHECK(Current() == "c");
    // "a" and "b" went with the old scene, so "c" is the first entry of a new history.
    CHECK(Pages().GetController()->GetHistoryCount() == 1);
    CHECK(IsUsable());
}

TEST_CASE("only the last pages that were added stay alive")
{
    const GameScreen screen;
    GameScreen::Open("a");
    for (const char* page : {"b", "c", "d", "e", "f"})
        GameScreen::Open(page, true);
    TestPage::events.clear();
    const auto last = GameScreen::Open("g", true);
    // Six pages, "a" to "f", were alive together. The seventh pushes out the oldest, and only
    // after it has been created itself.
    CHECK(TestPage::events == Lines{"create g", "gone a"});
    CHECK(last->addScene);
}

TEST_CASE("a page that cannot be opened leaves the one before usable")
{
    GameScreen screen;
    GameScreen::Open("a");
    TestPage::events.clear();
    auto scheduler = std::make_shared<TestScheduler>("b");

    SUBCASE("its preparation fails")
    {
        scheduler->task = []() -> Task<> { throw std::runtime_error("refused"); };
    }
    SUBCASE("there is no such layout")
    {
        scheduler->page = "nowhere";
    }
    SUBCASE("its layout has no controller")
    {
        scheduler->page = "broken";
    }
    // Each branch has spoilt the scheduler in another way, and the same checks hold for all three.
    Pages().ProcessScene(scheduler);
    GameScreen::Finished();
    CHECK(Current() == "a");
    // The manager's own name must have gone back too, or it would disagree with the controller.
    CHECK(Pages().GetCurrentSceneName() == "a");
    // Page "a" was neither destroyed nor rebuilt by the attempt.
    CHECK(TestPage::events.empty());
    CHECK(!screen.errors.empty());
    CHECK(IsUsable());

    GameScreen::Open("c");
    CHECK(Current() == "c");
}

TEST_CASE("a page that fails while it is created can be left")
{
    const GameScreen screen;
    GameScreen::Open("a");
    TestPage::fails = true;
    GameScreen::Open("b");
    // The flag is static, so it would make "c" fail as well if it stayed set.
    TestPage::fails = false;
    CHECK(IsUsable());
    GameScreen::Open("c");
    CHECK(Current() == "c");
    CHECK(IsUsable());
}

TEST_CASE("of two pages asked for at once, the later one is opened")
{
    const GameScreen screen;
    GameScreen::Open("a");
    TestPage::events.clear();
    // Not waited for, so the request for "c" arrives while this one is still in progress.
    Pages().ProcessScene(std::make_shared<TestScheduler>("b"));
    GameScreen::Open("c");
    GameScreen::Step(1);
    CHECK(Current() == "c");
    // Only "c" is counted, because "b" may or may not have been created before it was overtaken.
    CHECK(std::ranges::count(TestPage::events, "create c") == 1);
    CHECK(IsUsable());
}

TEST_CASE("the page after an upright one is built for the screen that it gets")
{
    /// As the talks do.
    class TurnsBack : public Component
    {
        // Starts the turn back to landscape while the page is being destroyed and does not wait
        // for it, so the next page has to.
        void Destroyed() override { YarboResolutionManager::Instance().SetResolution(true).Forget(); }
    };
    const GameScreen screen;
    GameScreen::Open("a");
    GameScreen::Finish(YarboResolutionManager::Instance().SetResolution(false));
    Pages().GetController()->GetCurrentController()->GetNode().Add<TurnsBack>();
    TestPage::events.clear();
    Pages().ProcessScene(std::make_shared<TestScheduler>("b"));
    // Stops in the step in which the second event arrives, so the checks below show the screen as
    // it was when "b" was created.
    GameScreen::StepUntil([] { return TestPage::events.size() == 2; });
    CHECK(TestPage::events == Lines{"gone a", "create b"});
    CHECK(!YarboResolutionManager::Instance().IsTurning());
    CHECK(YarboResolutionManager::Instance().IsLandscape());
    GameScreen::Finished();
}

TEST_CASE("the history")
{
    const GameScreen screen;
    auto& pages = *Pages().GetController();
    CHECK(pages.GetHistoryCount() == 0); // the title page is no place to go back to
    for (const char* page : {"a", "b", "a", "c"})
        GameScreen::Open(page);
    CHECK(pages.GetHistoryCount() == 4);
    // Takes entries off the end until one matches, and keeps that one: a, b, a, c becomes a, b.
    pages.RemoveSceneHistoryUntil([](const auto& page) { return page.GetSceneSettingData().sceneName == "b"; });
    CHECK(pages.GetHistory().back()->GetSceneSettingData().sceneName == "b");
    CHECK(pages.GetHistoryCount() == 2);
    // Without a match the whole history is emptied, and that is no error.
    pages.RemoveSceneHistoryUntil([](const auto&) { return false; });
    CHECK(pages.GetHistoryCount() == 0);
}

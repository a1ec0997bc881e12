/*
 * Makes mistakes on purpose and checks what is reported: a handle used after its node has gone,
 * one that was never set, handlers that throw, and a layout that leaves handles unbound. The
 * Mistakes fixture gathers log lines in a string and opens a CarelessPage from a small layout; the
 * tests then step the engine and compare the text. Expected messages name the source line of
 * ShowLater.
 */
#include "engine/base/ComponentClass.h"
#include "engine/base/Engine.h"
#include "engine/base/Layout.h"
#include "engine/base/Log.h"
#include "engine/base/Wait.h"
#include "engine/base/Worker.h"

#include <doctest/doctest.h>

namespace
{

struct Slot : Record
{
    Ptr<Node> icon;
    FIELDS(Record, icon)
};

// LineOfTask is its own line plus one, so ShowLater must stay directly below it with nothing in
// between, or the expected messages name the wrong line.
struct CarelessPage : Component
{
    Ptr<Node> _title;
    OptionalPtr<Node> _badge;
    std::vector<Slot> _slots;
    Event<> onClick;
    FIELDS(Component, _title, _badge, _slots, onClick)

    static constexpr int LineOfTask = __LINE__ + 1;
    Task<> ShowLater()
    {
        co_await NextFrame();
        // The handle is used after the wait, so a page destroyed in the meantime, or a title that
        // was not set, comes to light here.
        _title->SetActive(true);
    }
    void ShowBadge() { _badge->SetActive(true); }
};
COMPONENT(CarelessPage, ShowBadge)

Layout LayoutOf(const std::string& text)
{
    std::vector<std::string> errors;
    return Layout("page", Layout::Flatten("page", [&](const std::string&) { return text; }, errors));
}

struct Mistakes
{
    Mistakes()
    {
        SetLogReceiver([this](LogLevel level, std::string_view line)
                       { log += fmt::format("{}: {}\n", level == LogLevel::Warning ? "warning" : "error", line); });
    }
    // The receiver holds this object, so it has to go before log does. It stays in place during
    // the shutdown, so lines written then are still collected.
    ~Mistakes()
    {
        Engine::ShutDown();
        SetLogReceiver({});
    }

    CarelessPage& Open(const std::string& fields)
    {
        const auto text = fmt::format(R"(<node name="Page"><CarelessPage {}/><node name="Title"/></node>)", fields);
        return *LayoutOf(text).Instantiate(Tree::Root()).Get<CarelessPage>();
    }

    std::string log;
    const std::string task = fmt::format("the task at MistakeTest.cpp:{}", CarelessPage::LineOfTask);
};

// Sets wentOn if the awaited task ends without throwing; false therefore shows that a failure or
// cancellation was passed on to the waiter.
Task<> Await(Task<> task, bool* wentOn)
{
    co_await task;
    *wentOn = true;
}

} // namespace

TEST_CASE_FIXTURE(Mistakes, "a page that is left during a wait cancels its task and who waits for it, with one warning")
{
    CarelessPage& page = Open(R"(title="Title")");
    bool wentOn = false;
    Await(page.ShowLater(), &wentOn).Forget();
    page.GetNode().DestroyNow();
    Engine::Step(0);
    CHECK(!wentOn);
    // The whole log is compared, so a second warning from the forgotten Await would fail the test.
    CHECK(log == "warning: " + task + " was cancelled: a handle to engine::Node was used after its object had gone\n");
}

TEST_CASE_FIXTURE(Mistakes, "a handle that was never set fails with its field and the task that used it")
{
    bool wentOn = false;
    Await(Open("").ShowLater(), &wentOn).Forget();
    Engine::Step(0);
    CHECK(log.starts_with("error: " + task + " failed: _title in "));
    CHECK(log.ends_with("CarelessPage of Page was used but never set\n"));
}

TEST_CASE_FIXTURE(Mistakes, "a handler that fails is named, and stops neither the other subscribers nor the frame")
{
    // No badge is given, so ShowBadge fails on the unset _badge before the two subscribers added
    // below get their turn.
    CarelessPage& page = Open(R"(title="Title" onClick="ShowBadge")");
    int ran = 0;
    page.onClick.Add([] { throw std::runtime_error("no such row"); });
    page.onClick.Add([&] { ++ran; });
    Engine::input = [&]
    {
        page.onClick.Publish();
        throw std::runtime_error("no such key");
    };
    PostToMain([] { throw std::runtime_error("no such file"); });
    PostToMain([&] { ++ran; });
    Engine::Step(0);
    // The function refers to locals of this test and must not be called after it.
    Engine::input = nullptr;

    // One count comes from the second subscriber and one from the second posted call, each
    // standing behind one that threw.
    CHECK(ran == 2);
    for (const char* line :
         {"error: ShowBadge in ", "failed: _badge in ", "the subscriber ", "{lambda()#1} failed: no such row",
          "input failed: no such key", "the call posted at MistakeTest.cpp:", "failed: no such file"})
        CHECK_MESSAGE(log.contains(line), log);
}

TEST_CASE_FIXTURE(Mistakes, "a layout must bind every handle that is not optional")
{
    std::vector<std::string> errors;
    // The dot binds the title to the component's own node. An empty badge is accepted because
    // _badge is an OptionalPtr.
    LayoutOf(R"(<node><CarelessPage title="." badge=""/></node>)").BuildStrictly(errors).DestroyNow();
    CHECK(errors.empty());

    LayoutOf("<node>\n<CarelessPage><slots><item icon='.'/><item/></slots></CarelessPage></node>")
        .BuildStrictly(errors)
        .DestroyNow();
    REQUIRE(errors.size() == 2);
    CHECK(errors[0].starts_with("page:2: CarelessPage._title is not bound"));
    CHECK(errors[1].starts_with("page:2: CarelessPage._slots.icon is not bound"));
}

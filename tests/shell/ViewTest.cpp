/*
 * Checks views, which lie over the page, and the sub camera that renders objects into a texture.
 * TestView writes its creation and its leaving into a static list, and the tests open it through
 * layouts named after the kinds of opening. Beyond the order of events they follow what a view
 * shares with others: the blur, the blocking layer, the indicator and the camera, which must be
 * released when the last user has gone or an opening has failed.
 */
#include "engine/base/ComponentClass.h"
#include "engine/view/draw/Texture.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/popup/MessagePopup.h"
#include "shell/subcamera/YarboUiSubCameraManager.h"
#include "shell/view/BaseLayoutViewController.h"
#include "shell/view/RootView.h"
#include "shell/view/YarboUiViewManager.h"
#include "shell/view/YarboViewController.h"
#include "tests/support/GameScreen.h"

using Lines = std::vector<std::string>;

namespace
{

/// Stands in the layouts "view/..." of the test package.
class TestView : public BaseLayoutViewController
{
public:
    inline static Lines events;

protected:
    void OnCreate() override { events.emplace_back("create"); }
    Task<> OnPreClose() override
    {
        events.emplace_back("leave");
        return {};
    }
};
COMPONENT(TestView)

YarboUiViewManager& Views()
{
    return *YarboUiViewManager::Instance();
}

Ptr<TestView> Open(const std::string& kind)
{
    return GameScreen::Finish(OpenView(LayoutOf<TestView>::At("view/" + kind)));
}

} // namespace

TEST_CASE("a view opens as its kind says, and closes once")
{
    const GameScreen screen;
    for (const char* kind : {"NONE", "FADE", "SCALE", "SCALE_BACK_FADE", "SCALE_VERTICAL"})
    {
        CAPTURE(kind);
        TestView::events.clear();
        const auto view = Open(kind);
        // SCALE and SCALE_BACK_FADE have not called OnCreate when the opening is reported as
        // finished; the other kinds have.
        const bool isBuiltLate =
            std::string_view(kind).starts_with("SCALE") && std::string_view(kind) != "SCALE_VERTICAL";
        CHECK(TestView::events.empty() == isBuiltLate);
        // Both waits begin before the closing, so they see the whole of it.
        const auto answer = view->WaitForAnswer();
        const auto closed = view->WaitForClose();
        GameScreen::Step(0.6);
        CHECK(view->IsOpened().Get());
        CHECK(!closed.IsDone()); // it was opened, and not closed yet
        view->Close(ViewCallBackStatus::ERROR_CLOSE);
        // The first status counts and this second call changes nothing: "leave" appears once and
        // the answer is false.
        view->Close();
        GameScreen::Step(0.3);
        CHECK(closed.IsDone());
        CHECK(!Views().HasOpen());
        CHECK(TestView::events == Lines{"create", "leave"});
        CHECK(!GameScreen::Finish(answer));
    }
    GameScreen::Step(0.3);
    CHECK(!GameScreen::Get("Layers/Views/BlockLayer").IsActive());
}

TEST_CASE("only the top view blurs the page")
{
    const GameScreen screen;
    const auto first = Open("NONE");
    const auto second = Open("NONE");
    const auto blurs = [](const auto& view) { return view->rootView->_imageFilter->GetNode().IsActive(); };
    CHECK(!blurs(first));
    CHECK(blurs(second));
    Views().CloseTopView();
    GameScreen::Step(0.1);
    CHECK(blurs(first));
    // One view is still open, so the page below must stay blocked.
    CHECK(GameScreen::Get("Layers/Views/BlockLayer").IsActive());

    const auto popup = GameScreen::Finish(MessagePopup::ShowSimpleMessagePopup({}));
    // The popup is now on top and takes the blur from the view, which gets it back once the popup
    // has gone.
    CHECK(!blurs(first));
    GameScreen::Step(0.3);
    popup->Close(false);
    GameScreen::Step(0.3);
    CHECK(blurs(first));
}

TEST_CASE("who asks a view that is swept away does not go on")
{
    const GameScreen screen;
    const auto answer = Open("NONE")->WaitForAnswer();
    Views().CloseAllView();
    // Being swept away differs from a no: the wait throws, so the code behind it is not run.
    CHECK_THROWS_AS(GameScreen::Finish(answer), Cancelled);
}

TEST_CASE("a view that cannot be opened leaves nothing behind")
{
    const GameScreen screen;
    CHECK_THROWS(Open("nowhere"));
    CHECK_THROWS(GameScreen::Finish(OpenView(LayoutOf<TestView>::At("broken"))));
    GameScreen::Step(0.5);
    CHECK(!Views().HasOpen());
    CHECK(!YarboIndicatorManager::Instance()->IsShow());
}

TEST_CASE("the sub camera works while it has something to show")
{
    const GameScreen screen;
    auto& camera = *YarboUiSubCameraManager::Instance();
    const auto isWorking = [&] { return camera._subCamera->GetNode().IsActive(); };
    const auto output = camera.Output();
    camera.SetRenderTextureSize(output->Width(), output->Height());
    // Asking for the size it already has must keep the texture, since others may hold on to it.
    CHECK(camera.Output() == output);

    const auto first = GameScreen::Finish(camera.Show("target"));
    const auto second = GameScreen::Finish(camera.Show("target"));
    first->Close();
    GameScreen::Step(0.1);
    CHECK(!first);
    // Two objects were shown and one is closed, so the camera still has work.
    CHECK(isWorking());
    second->Close();
    // Checked without a step in between: the camera stops as soon as the last object is closed.
    CHECK(!isWorking());
    CHECK_THROWS(GameScreen::Finish(camera.Show("broken")));
    // The failed attempt must not leave the camera running with nothing to show.
    CHECK(!isWorking());
}

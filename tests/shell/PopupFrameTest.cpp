/*
 * Checks the frame around popups: how they open, darken what is below, answer, and leave by
 * button, tap, back key or a general closing. Question opens a message popup and has a coroutine
 * write its outcome into a list, so a test can tell yes, no and cancelled apart and see that just
 * one of them came. OrderPopup adds work of its own, held up by completions that the test sets,
 * cancels or leaves open. Closing and its animation take time, so the steps between an act and its
 * check are part of each test.
 */
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Canvas.h"
#include "engine/view/ui/CanvasGroup.h"
#include "engine/view/ui/Touch.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/popup/MessagePopup.h"
#include "shell/popup/RootPopup.h"
#include "shell/popup/YarboPopupController.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/tooltip/PopTooltip.h"
#include "shell/tooltip/YarboTooltipManager.h"
#include "tests/support/GameScreen.h"

using Lines = std::vector<std::string>;

namespace
{

YarboUiPopupManager& Popups()
{
    return *YarboUiPopupManager::Instance();
}

/// What comes of a question.
template<class Result>
Task<> Listen(Task<Result> question, std::shared_ptr<Lines> events)
{
    // The list is held by shared pointer and passed by value, so it outlives the Question that
    // started the listening.
    try
    {
        events->push_back(co_await question ? "yes" : "no");
    }
    catch (const Cancelled&)
    {
        events->push_back("cancelled");
    }
}

/// Stands in the layout "order" of the test package. It is filled and acts when the test lets it.
class OrderPopup : public BasePopup
{
public:
    static inline const LayoutOf<OrderPopup> LAYOUT{"order"};

    Task<> SetData(Completion<> filling)
    {
        // Disabled before the popup has had its first frame; one of the tests depends on a tap
        // having no effect then. The opening goes on waiting until the completion handed in is
        // set.
        SetPositiveButtonEnable(false);
        return filling.Wait();
    }
    // Becomes the result of Ask, which lets a test compare how often the order was placed.
    int GetAnswer() const { return orders; }

    Task<> OnClickPositive() override
    {
        // Counted before the wait, so a second yes during a running request would be noticed. If
        // the request is cancelled, the wait throws, Close is not reached and the popup stays
        // open.
        ++orders;
        co_await request.Wait();
        Close(true);
    }

    Task<> OnClickClose() override
    {
        ++cancels;
        return {};
    }

    // Static, because the popup is already destroyed when the count is read.
    static inline int cancels = 0;
    int orders = 0;
    Completion<> request;
};
COMPONENT(OrderPopup)

void PressBack()
{
    Touch::PressBack();
    GameScreen::Step(0.05);
    Touch::ReleaseBack();
    // Long enough for a popup that the key closes to be gone when the caller checks.
    GameScreen::Step(0.6);
}

/// A message popup that stands open, and tells how it is left.
struct Question
{
    Question() : popup(GameScreen::Finish(OpenPopup<MessagePopup>({.title = "title"})))
    {
        // Started in the body because the list is declared after the popup and does not exist
        // until both members are built.
        Listen(popup->WaitForAnswer(), events).Forget();
        GameScreen::Step(0.2);
    }
    Node& Control(std::string_view name) const { return GameScreen::In(popup->rootPopup->GetNode(), name); }
    bool IsTop() const { return Popups().GetController()->GetTopPopupRoot() == popup->rootPopup; }
    bool Darkens() const { return Control("Filter").IsActive(); }

    Ptr<MessagePopup> popup;
    std::shared_ptr<Lines> events = std::make_shared<Lines>();
};

} // namespace

TEST_CASE("every way out of a popup closes it once")
{
    const GameScreen screen;
    Question message;
    Lines expected;
    SUBCASE("yes")
    {
        GameScreen::Tap(message.Control("PositiveButton"));
        expected = {"yes"};
    }
    SUBCASE("no")
    {
        GameScreen::Tap(message.Control("NegativeButton"));
        expected = {"no"};
    }
    SUBCASE("the close button")
    {
        GameScreen::Tap(message.Control("Close"));
        // The second tap meets a popup that is already leaving and must not add another answer.
        GameScreen::Tap(message.Control("Close"));
        expected = {"no"};
    }
    SUBCASE("a tap beside it, once it has been seen")
    {
        const auto tap = []
        {
            Touch::Press(0, {-600, 0});
            GameScreen::Step(0.05);
            Touch::Release(0, {-600, 0});
        };
        // Comes when the popup has been open for about 0.2 seconds, too soon to count as meant.
        // The same tap 0.4 seconds later closes it.
        tap();
        GameScreen::Step(0.4);
        CHECK(message.events->empty());
        tap();
        expected = {"no"};
    }
    SUBCASE("everything is closed, twice")
    {
        Popups().CloseAll();
        GameScreen::Step(0.1);
        // A popup that is already on its way out must not be cancelled a second time.
        Popups().CloseAll();
        expected = {"cancelled"};
    }
    SUBCASE("its own yes closes everything")
    {
        Popups().CloseAll();
        // The answer follows within the same frame as the closing of everything, and it wins: the
        // one who asked hears yes, not a cancelling.
        message.popup->Close(true);
        expected = {"yes"};
    }
    // So shortly afterwards the popup is still playing its way out and counts as open.
    GameScreen::Step(0.05);
    CHECK(Popups().HasOpen());
    GameScreen::Step(0.3);
    CHECK(*message.events == expected);
    CHECK(!Popups().HasOpen());
    CHECK(Popups().GetController()->GetPopupList().empty());
}

TEST_CASE("a tap on the sheet itself closes nothing, and no button covers another")
{
    const GameScreen screen;
    const Question message;
    GameScreen::Tap(message.Control("Message/Text"));
    GameScreen::Step(0.3);
    CHECK(message.events->empty());
    const Node& yes = message.Control("PositiveButton");
    const Node& no = message.Control("NegativeButton");
    CHECK(yes.Size() == Vec2{258, 68});
    // Buttons 258 wide that stand 290 apart leave 32 between them.
    CHECK(yes.WorldPosition().x - no.WorldPosition().x == 290);
}

TEST_CASE("a popup that has left by its livelier way comes back by it, and works on")
{
    const GameScreen screen;
    const Question message;
    RootPopup& frame = *message.popup->rootPopup;
    // Plays the animation alone, without closing: the popup stays in the list with its frame
    // invisible, and opening must bring back both the sight of it and its buttons.
    GameScreen::Finish(frame.PlayCloseWindowAnim());
    CHECK(frame._rootCanvasGroup->GetAlpha() == 0);
    GameScreen::Finish(frame.PlayOpenAnim());
    CHECK(frame._rootCanvasGroup->GetAlpha() == 1);
    GameScreen::Tap(message.Control("PositiveButton"));
    GameScreen::Step(0.3);
    CHECK(*message.events == Lines{"yes"});
}

TEST_CASE("only the top popup darkens what lies behind it")
{
    const GameScreen screen;
    const Question first;
    CHECK(first.Darkens());
    {
        const Question second;
        CHECK(second.IsTop());
        CHECK(second.Darkens());
        CHECK(!first.Darkens());
        CHECK(second.popup->rootPopup->Get<Canvas>()->GetSortingOrder() >
              first.popup->rootPopup->Get<Canvas>()->GetSortingOrder());
        // The inner block ends only the Question object; the popup itself has to be closed by
        // hand.
        second.popup->Close(false);
        GameScreen::Step(0.3);
    }
    CHECK(first.IsTop());
    CHECK(first.Darkens());
}

TEST_CASE("the back key closes the top popup unless that or a tooltip holds it")
{
    const GameScreen screen;
    Question message;
    GameScreen::Step(0.5);
    message.popup->_isCloseByEsc = false;
    PressBack();
    CHECK(Popups().GetController()->GetPopupList().size() == 1);
    message.popup->_isCloseByEsc = true;
    // The tooltip has the key for itself, though the popup would allow closing again.
    const auto tooltip = GameScreen::Finish(YarboTooltipManager::Instance()->ShowPopTooltip("read me first", false));
    PressBack();
    CHECK(Popups().GetController()->GetPopupList().size() == 1);
    tooltip->OnClickCloseArea();
    GameScreen::Step(0.6);
    PressBack();
    CHECK(!Popups().HasOpen());
}

TEST_CASE("a popup can act on its cancelling, by the back key too")
{
    const GameScreen screen;
    const Completion<> filled;
    // Set beforehand, so the opening does not have to wait for the filling.
    filled.Set();
    OrderPopup::cancels = 0;
    for (const bool byKey : {false, true})
    {
        const auto popup = GameScreen::Finish(OpenPopup<OrderPopup>(filled));
        GameScreen::Step(0.6);
        if (byKey)
            PressBack();
        else
            GameScreen::Tap(GameScreen::In(popup->rootPopup->GetNode(), "Close"));
        GameScreen::Step(0.6);
        CHECK(!popup);
        // One cancelling after the tap and two after the key, so neither way bypasses OnClickClose
        // or calls it twice.
        CHECK(OrderPopup::cancels == 1 + byKey);
    }
}

TEST_CASE("a popup that cannot be opened leaves nothing behind")
{
    const GameScreen screen;
    for (const char* path : {"a", "nowhere", "common/prefabs/popup/simpleerrorpopup_prefab"})
        CHECK_THROWS(GameScreen::Finish(OpenPopup(LayoutOf<MessagePopup>::At(path), MessagePopup::Data())));
    const Completion<> failing;
    // Cancelled before it is handed over, so the filling fails as soon as it is waited for.
    failing.Cancel();
    CHECK_THROWS(GameScreen::Finish(OpenPopup<OrderPopup>(failing)));

    // Everything is closed while one is being filled.
    const Completion<> filling;
    const auto late = OpenPopup<OrderPopup>(filling);
    GameScreen::Step(0.1);
    Popups().CloseAll();
    GameScreen::Step(0.1);
    // The filling succeeds after all, but too late: the opening must still end as cancelled and
    // not bring up a popup after the sweep.
    filling.Set();
    CHECK_THROWS_AS(GameScreen::Finish(late), Cancelled);
    GameScreen::Step(0.3);
    CHECK(!Popups().HasOpen());
    CHECK(!YarboIndicatorManager::Instance()->IsShow());
    // A popup is filled in this layer before it is shown, so a half-built one would be left here.
    CHECK(GameScreen::Get("Layers/Popups/Preparation").Children().empty());
}

TEST_CASE("a popup that acts on a yes does so once, and stays until it is through")
{
    const GameScreen screen;
    const Completion<> filled;
    filled.Set();
    const auto question = Ask<OrderPopup>(filled);
    GameScreen::StepUntil([] { return Popups().HasOpen(); });
    GameScreen::Step(0.6);
    const Ptr<OrderPopup> popup = Tree::FindFirst<OrderPopup>();
    const auto tap = [&](const char* name) { GameScreen::Tap(GameScreen::In(popup->rootPopup->GetNode(), name)); };
    tap("PositiveButton");
    CHECK(popup->orders == 0); // disabled before it had a frame
    popup->SetPositiveButtonEnable(true);
    GameScreen::Step(0.6);

    tap("PositiveButton");
    // The request is still open, so the yes, the close button and the back key that follow must
    // all be ignored.
    GameScreen::Step(0.6);
    tap("PositiveButton");
    tap("Close");
    PressBack();
    // The lines below reach through the pointer, so the test has to stop here if the popup is
    // gone.
    REQUIRE(popup);
    CHECK(popup->orders == 1);
    CHECK(!question.IsDone());

    int orders = 1;
    SUBCASE("it goes well") {}
    SUBCASE("it fails, and goes well the second time")
    {
        // A fresh request is put in place before the old one is cancelled. If the old one stayed,
        // the second yes would fail at once on the same cancelled request.
        std::exchange(popup->request, {}).Cancel();
        tap("PositiveButton");
        orders = 2;
    }
    popup->request.Set();
    CHECK(GameScreen::Finish(question) == orders);
}

/*
 * Opens the year and month picker on a running game screen, turns its drums and checks the month
 * that its task returns. A fixed calendar sets the current day and the album's first month, which
 * bound what can be chosen. A test asks for the popup, waits for it with Opened, moves the drums
 * by code or by touch, and ends with Confirm, which presses the button and reads the answer.
 */
#include "controls/list/FocusOnScrollView.h"
#include "core/util/GameClock.h"
#include "popup/form/DatePickSelectYMPopup.h"
#include "shell/popup/RootPopup.h"
#include "tests/MasterTables.h"
#include "tests/support/GameScreen.h"

namespace
{

/// The album begins in May 2024, and now it is March 2026.
struct Calendar
{
    // The tables are a member and so are loaded before this body sets the clock. The clock's
    // source is global, which is why the destructor takes it back.
    Calendar()
    {
        GameClock::source = [] { return DateTime(2026, 3, 20); };
    }
    ~Calendar() { GameClock::source = nullptr; }

    const MasterTables tables{{"/card", R"([{"id": 1, "collectionYear": 2024, "collectionMonth": 5}, {"id": 2}])"}};
};

using Question = Task<std::optional<DatePickSelectYMPopup::Month>>;

// Steps the game until a popup stands in the tree, as it need not be there in the frame in which
// it is asked for.
Ptr<DatePickSelectYMPopup> Opened()
{
    GameScreen::StepUntil([] { return !Tree::FindAllWithTag(RootPopup::TAG).empty(); });
    return Tree::FindFirst<DatePickSelectYMPopup>();
}

std::string Confirm(Question question)
{
    GameScreen::Step(0.3);
    GameScreen::Tap(GameScreen::Get("PositiveButton"));
    // An answer without a month makes value() throw, which fails the test.
    const auto chosen = GameScreen::Finish(question).value();
    // Gives the popup time to close; one still in the tree would end the wait in the next Opened()
    // at once.
    GameScreen::Step(0.3);
    return fmt::format("{}-{}", chosen.year, chosen.month);
}

} // namespace

TEST_CASE("the month that the picker shows is the month that it returns")
{
    struct Case
    {
        const char* name;
        bool isCollection;
        int year, month;
        std::vector<int> steps; // from year to year
        const char* chosen;
    };
    // Turning to a full year keeps the month, while turning to a year with a shortened list begins
    // with its first month. So 2024-7 goes to 2025-7, then to 2026-1, and back to 2025-1: the July
    // is not remembered.
    const Case cases[] = {
        {"nothing is turned", false, 1999, 11, {}, "1999-11"},
        {"a month to come", false, 2026, 8, {}, "2026-1"},
        {"a year before all", false, 1850, 8, {}, "1900-8"},
        {"the current year begins with January", false, 2025, 3, {1}, "2026-1"},
        {"back from the current year", false, 2026, 2, {-1}, "2025-2"},
        {"before the album's first month", true, 2024, 2, {}, "2024-5"},
        {"on from the album's first year", true, 2024, 7, {1}, "2025-7"},
        {"back to the album's first year", true, 2025, 7, {-1}, "2024-5"},
        {"there and back again", true, 2024, 7, {1, 1, -1}, "2025-1"},
    };
    const Calendar calendar;
    const GameScreen screen;
    for (const Case& one : cases)
    {
        CAPTURE(one.name);
        const auto question = DatePickSelectYMPopup::ShowDatePickYMPopup(one.year, one.month, one.isCollection);
        const auto popup = Opened();
        for (const int step : one.steps)
        {
            popup->_scrollViewYear->SelectCell(popup->_scrollViewYear->SelectedIndex() + step);
            GameScreen::Step(0.4);
        }
        CHECK(Confirm(question) == one.chosen);
    }
}

TEST_CASE("a drum that is turned by a finger comes to rest on an item")
{
    const Calendar calendar;
    const GameScreen screen;
    const auto question = DatePickSelectYMPopup::ShowDatePickYMAlbumPopup(2025, 6, true);
    const auto popup = Opened();
    GameScreen::Step(0.3);
    FocusOnScrollView& months = *popup->_scrollViewMonth;
    // Drags from the drum's position in ten even moves and returns the index on which it settles.
    const auto turn = [&](float distance)
    {
        const Vec2 from = months.GetNode().WorldPosition();
        Touch::Press(0, from);
        GameScreen::Step(0.05);
        for (int i = 1; i <= 10; ++i)
        {
            Touch::Move(0, from + Vec2{0, distance * static_cast<float>(i) / 10});
            GameScreen::Step(0.05);
        }
        GameScreen::Step(0.2); // the finger rests before it lets go
        Touch::Release(0, from + Vec2{0, distance});
        GameScreen::Step(0.4);
        return months.SelectedIndex();
    };
    // June is index 5, and 140 / 60 is about 2.3 items, so the drum rests at 5 + 2 = 7.
    CHECK(turn(140) == 7); // a bit more than two items of 60
    CHECK(months.CurrentPosition() == 7);
    CHECK(turn(-60) == 6);
    // From index 6, a pull of 900 / 60 = 15 items would lead to -9; the drum stops at its first
    // item.
    CHECK(turn(-900) == 0);
    CHECK(Confirm(question) == "2025-1");
}

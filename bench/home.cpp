// What my page costs a player for whom nothing is due: the way there from the title, a frame with the member's movie,
// and the memory that a hundred rounds through the menu and another page leave behind.
// Stands on: app

#include "Measure.h"
#include "Playing.h"
#include "tests/journeys/run/Journey.h"

namespace
{

constexpr int rounds = 100;

/// In frames of a sixtieth of a second, each of which waits for the server and the disk.
void MeasureArrival(Player& player)
{
    player.Tap(player.WaitToReach({"StartArea"}));
    const auto start = Time::now();
    const std::clock_t busyBefore = std::clock();
    const double gameStart = Clock::Now();
    Player::StepUntil([] { return Screen::Reach({"Love"}).has_value(); });
    fmt::print("from the tap on the title to a my page that takes taps: {:.0f} ms (at most 300), {:.0f} ms of work on "
               "all threads, in {:.0f} frames with the transition\n",
               MillisecondsSince(start), 1000.0 * static_cast<double>(std::clock() - busyBefore) / CLOCKS_PER_SEC,
               (Clock::Now() - gameStart) / Player::frame);
}

void MeasureRounds(Player& player)
{
    for (int round = 0; round <= rounds; ++round)
    {
        player.Rest();
        if (round % 20 == 0)
            fmt::print("after {} rounds: {:.1f} MB, {} nodes\n", round, MegabytesInUse(), CountNodes(Tree::Root()));
        for (const char* step : {"tap Menu", "tap ToItem", "wait ItemList", "tap Menu", "tap ToMypage", "wait MyPage"})
            player.Do(step);
    }
}

void Measure(Player& player)
{
    Engine::draw = nullptr;
    MeasureArrival(player);
    player.Rest();
    fmt::print("a frame of my page with its movie, without drawing: {:.4f} ms (at most 2)\n", MeasureFrame());

    // Most frames show no new picture of the movie, so the middle one says little.
    constexpr int frames = 300;
    const double before = ThreadMilliseconds();
    for (int frame = 0; frame < frames; ++frame)
        Player::StepUntil([isOver = false]() mutable { return std::exchange(isOver, true); });
    fmt::print("and on average: {:.4f} ms\n", (ThreadMilliseconds() - before) / frames);
    MeasureRounds(player);
}

} // namespace

int main()
{
    setenv("SDL_AUDIODRIVER", "dummy", true);
    Journey journey("bench-home", {.takesPictures = false});
    return journey.Play({.start = Step::Read("start as veteran at-title")}, Measure) ? 0 : 1;
}

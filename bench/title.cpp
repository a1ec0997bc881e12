// What the title page costs a player who has everything on the device: the wait after the splash, a frame in which
// nothing happens, and the memory that a hundred returns leave behind.   bench_title [CONTENT]
// The figures come from the game itself, which plays offscreen against a local server of its own.
// Stands on: app

#include "Playing.h"
#include "app/Game.h"
#include "engine/base/Engine.h"
#include "engine/base/Node.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Stage.h"
#include "shell/PageReturn.h"
#include "shell/Scenes.h"
#include "tests/journeys/run/LocalServer.h"
#include "tests/journeys/run/OwnProcess.h"
#include "tests/journeys/run/Player.h"
#include "tests/journeys/run/Watch.h"

#include <unistd.h>

namespace
{

constexpr int starts = 5;
constexpr int returns = 100;

// The start area must exist, nothing named "Loading" may be there, and the area must be within
// reach. The order matters: Reach takes a reference, so the null check comes first.
bool CanBeTapped()
{
    Node* start = Screen::Find({"StartArea"});
    return start && !Screen::Find({"Loading"}) && Screen::Reach(*start);
}

// Turns a failed start into an exception. The caller has to hold on to the result, which owns the
// game.
std::unique_ptr<Game> Start(const Game::Options& options)
{
    auto game = Game::Start(options);
    if (!game)
        throw std::runtime_error(game.error());
    return std::move(*game);
}

/// In real time and at a player's pace of frames.
void MeasureStart(const Game::Options& options)
{
    // Taken before the game is made, so that the second figure includes the making.
    const auto begun = Time::now();
    const auto game = Start(options);
    // The coroutine takes its own lambda by value, which keeps "begun" alive in its frame after
    // the temporary lambda is gone. It has to be under way before Stage::Run, which comes back
    // only once the coroutine has called Quit.
    [begun](this auto self) -> Task<>
    {
        // Waiting for the scene to appear comes first: before it is loaded, the next condition
        // would hold at once and the splash would seem to be over.
        co_await Until([] { return Scenes::IsLoaded(Scenes::START_UP); });
        co_await Until([] { return !Scenes::IsLoaded(Scenes::START_UP); });
        const auto splashEnd = Time::now();
        co_await Until(CanBeTapped);
        fmt::print("from the splash's end to a title page that can be tapped: {:.0f} ms (at most 1000); "
                   "from the program's start: {:.0f} ms\n",
                   MillisecondsSince(splashEnd), MillisecondsSince(begun));
        Stage::Quit();
    }()
                                   .Forget();
    Stage::Run();
}

void MeasureIdleFrame()
{
    // The frame with drawing is measured first; then the hook is taken out for the second
    // measurement and put back for whatever runs afterwards.
    const double drawn = MeasureFrame();
    const auto draw = std::exchange(Engine::draw, nullptr);
    fmt::print("a frame of the idle title page: {:.4f} ms (at most 1); with drawing {:.2f} ms\n", MeasureFrame(),
               drawn);
    Engine::draw = draw;
}

void MeasureReturns()
{
    // Counts from 0 to 100 inclusive, so that the figures come after 0, 20, 40, 60, 80 and 100
    // returns. The first is the level to compare the others with.
    for (int i = 0; i <= returns; ++i)
    {
        if (i % 20 == 0)
            fmt::print("after {} returns to the title page: {:.1f} MB, {} nodes\n", i, MegabytesInUse(),
                       CountNodes(Tree::Root()));
        ReturnToTitle(true).Forget();
        // The old page can still be tapped right after the call. Without waiting for it to go, the
        // second wait would take it for the new one.
        if (!Player::StepUntil([] { return !CanBeTapped(); }) || !Player::StepUntil(CanBeTapped))
            throw std::runtime_error("the title page does not come back");
    }
}

} // namespace

int main(int count, char** arguments)
{
    const std::string content = std::filesystem::absolute(count > 1 ? arguments[1] : "build/content");
    // The server's program is looked for beside this one, wherever the bench is called from.
    const std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "server";
    // The process id keeps two benches that run at once out of each other's folder.
    const auto folder = std::filesystem::temp_directory_path() / fmt::format("bench-title-{}", getpid());
    // Stands outside the block because the server has to be gone before its folder is removed,
    // while the result is still needed after that.
    bool isGood = false;
    {
        const LocalServer server(program, content, folder / "server");
        const Game::Options options{
            .settings = server.GameSettings(), .dataFolder = folder / "game", .offscreen = true};
        std::filesystem::create_directories(options.dataFolder);

        // Plays a new player's journey first, in the data folder that all later processes share,
        // so that the measured starts find what it left there.
        isGood = InOwnProcess(
            [&]
            {
                std::vector<Step> steps = ReadScript("tests/journeys/new-player.txt");
                steps.erase(steps.begin()); // the start itself
                Watch watch(folder / "log.txt", server.LogFile());
                // Does the work of the step that was erased above.
                const auto game = Start(options);
                Player(game->GetStage(), watch, {.folder = folder, .dataFolder = options.dataFolder}).Play(steps);
            });
        // The first failure ends the starts, and the measurements below are then skipped too.
        for (int i = 0; i < starts && isGood; ++i)
            isGood = InOwnProcess([&] { MeasureStart(options); });
        isGood = isGood && InOwnProcess(
                               [&]
                               {
                                   const auto game = Start(options);
                                   if (!Player::StepUntil(CanBeTapped))
                                       throw std::runtime_error("the title page does not come");
                                   MeasureIdleFrame();
                                   MeasureReturns();
                               });
    }
    std::filesystem::remove_all(folder);
    return isGood ? 0 : 1;
}

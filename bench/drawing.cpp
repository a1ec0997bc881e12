// What drawing costs in a real window without a graphics card, in cores: pages at rest, and a list that glides.
//     xvfb-run -s "-screen 0 1280x720x24" bench_drawing
// Stands on: app

#include "app/Game.h"
#include "controls/list/GridView.h"
#include "engine/base/Engine.h"
#include "engine/view/ui/Stage.h"
#include "shell/contexts/ShopContexts.h"
#include "shell/page/OpenPage.h"
#include "shell/popup/MessagePopup.h"
#include "tests/TemporaryFolder.h"
#include "tests/journeys/run/LocalServer.h"
#include "tests/journeys/run/OwnProcess.h"
#include "tests/journeys/run/Player.h"
#include "tests/journeys/run/Watch.h"

#include <ctime>

namespace
{

/// Lets the game run at its own pace, first to settle.
void Measure(const char* what, const char* limit, std::function<void(int frame)> eachFrame = {})
{
    [=](this auto) -> Task<>
    {
        constexpr int frames = 240;
        co_await Frames(120);
        const auto begin = std::chrono::steady_clock::now();
        const std::clock_t spent = std::clock();
        for (int frame = 0; frame < frames; ++frame)
        {
            if (eachFrame)
                eachFrame(frame);
            co_await NextFrame();
        }
        const double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
        const double work = double(std::clock() - spent) / CLOCKS_PER_SEC;
        fmt::print("{}: {:.2f} cores at 60 frames a second; had {:.0f} frames ({})\n", what, work * 60 / frames,
                   frames / seconds, limit);
        Stage::Quit();
    }()
                          .Forget();
    Stage::Run();
}

} // namespace

int main()
{
    const TemporaryFolder folder;
    const LocalServer server(std::filesystem::read_symlink("/proc/self/exe").parent_path() / "server",
                             std::filesystem::absolute("build/content"), folder.path + "/server");
    const Game::Options options{.settings = server.GameSettings(), .dataFolder = folder.path};
    const auto play = [&]
    {
        Watch watch(folder.path + "/log.txt", server.LogFile());
        const auto game = Game::Start(options);
        if (!game)
            throw std::runtime_error(game.error());
        Measure("the splash and the title page", "settling");
        Measure("the title page", "at most 0.5");

        const auto draw = Engine::draw;
        Player player((*game)->GetStage(), watch,
                      {.folder = folder.path, .dataFolder = folder.path, .takesPictures = false});
        std::vector<Step> steps = ReadScript("tests/journeys/parts/register.txt");
        player.Play(steps);
        Engine::draw = draw;
        Measure("my page", "at most 0.5");

        OpenPage(ItemListSceneContext{});
        Measure("a page on which nothing moves", "at most 0.02");
        Node& grid = *Screen::Find({"Grid"});
        Measure("a list that glides", "60 frames",
                [&](int frame) { grid.Children().front()->SetY(float(frame % 60)); });
        OpenPopup<MessagePopup>({.message = "..."}).Forget();
        Measure("a popup over it", "at most 0.02");
    };
    return InOwnProcess(play) ? 0 : 1;
}

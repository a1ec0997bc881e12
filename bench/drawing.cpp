// What drawing costs in a real window without a graphics card, in cores: pages at rest, a gliding list, a battle.
// Without a display: xvfb-run -s "-screen 0 1280x720x24" bench_drawing
// Stands on: app

#include "engine/base/Engine.h"
#include "engine/view/ui/Stage.h"
#include "shell/popup/MessagePopup.h"
#include "tests/journeys/run/Journey.h"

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

/// Nobody needs to see the way from one page to the next.
void GoOn(Player& player, std::initializer_list<const char*> steps)
{
    const auto draw = std::exchange(Engine::draw, nullptr);
    for (const char* step : steps)
        player.Do(step);
    Engine::draw = draw;
}

void MeasurePages(Player& player)
{
    Measure("the title page", "at most 0.5");
    GoOn(player, {"tap StartArea", "wait MyPage", "rest"});
    Measure("my page", "at most 0.5");

    GoOn(player, {"open ItemListSceneContext"});
    Measure("a page on which nothing moves", "at most 0.02");
    Node& grid = *Screen::Find({"Grid"});
    Measure("a list that glides", "60 frames", [&](int frame) { grid.Children().front()->SetY(float(frame % 60)); });
    OpenPopup<MessagePopup>({.message = "..."}).Forget();
    Measure("a popup over it", "at most 0.02");

    GoOn(player, {"back", R"(open QuestIngameSceneContext {"memberId": 101, "battleId": 101011, "deckNo": 2})",
                  "wait StartTurn", "wait 1"});
    Measure("a battle that waits for the player", "at most 0.5");
    GoOn(player, {"tap Auto"});
    Measure("its attacks", "60 frames");
}

} // namespace

int main()
{
    setenv("SDL_AUDIODRIVER", "dummy", true);
    Journey journey("bench-drawing", {.hasWindow = true});
    return journey.Play({.start = Step::Read("start as veteran at-title")}, MeasurePages) ? 0 : 1;
}

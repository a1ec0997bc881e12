// A battle on the screen: its busiest frame, how soon it begins, and what a hundred of them leave behind.
// Stands on: app

#include "Measure.h"
#include "Playing.h"
#include "battle/Battle.h"
#include "battleview/QuestIngameLayoutSceneController.h"
#include "engine/view/ui/Stage.h"
#include "tests/journeys/run/Journey.h"

#include <fmt/ranges.h>
#include <thread>

namespace
{

/// Two enemies, one of them with two phases, against five cards with skills for all.
void OpenDeck(Player& player)
{
    player.Do("prepare stamina 50");
    player.Do(R"(open QuestDeckSceneContext {"memberId": 101, "battleId": 101012})");
}

/// By automatic play at triple speed; `frame` takes each step.
void Fight(Player& player, const std::function<void()>& frame)
{
    const Ptr<QuestIngameLayoutSceneController> page = Tree::FindFirst<QuestIngameLayoutSceneController>();
    page->SetGameSpeed(InGameSpeed::HighSpeed3X);
    page->modelManager().SetAutoPlay(true);
    while (!page->modelManager().isBattleEnd)
        frame();
    player.Do("wait InGameResult");
    player.Do("open MyPageSceneContext");
}

/// What the processor does between the start button and the first turn, in milliseconds.
double Begin(Player& player)
{
    OpenDeck(player);
    const Vec2 button = player.WaitToReach({"Start"});
    const std::clock_t start = std::clock();
    player.Tap(button);
    Player::StepUntil(
        []
        {
            const auto* page = Tree::FindFirst<QuestIngameLayoutSceneController>();
            return page && page->battle() && page->battle()->isTargetingEnabled;
        });
    return 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
}

void Measure(Player& player)
{
    Engine::draw = nullptr;
    Begin(player);
    int calls = 0;
    Fight(player,
          [&]
          {
              Player::StepFor(3 * Player::frame);
              player.GetStage().Screenshot();
              calls = std::max(calls, player.GetStage().DrawCalls());
          });
    fmt::print("the most draw calls in a frame: {} (under 100)\n", calls);

    std::vector<double> beginnings, busiest, megabytes;
    for (int battle = -5; battle < 100; battle++) // the first fill the caches
    {
        if (battle % 20 == 0)
            megabytes.push_back(MegabytesInUse());
        beginnings.push_back(Begin(player));
        player.GetStage().Screenshot(); // pictures wait in memory until their atlas is next drawn
        busiest.push_back(0);
        Fight(player,
              [&]
              {
                  const double start = ThreadMilliseconds();
                  Engine::Step(Player::frame);
                  busiest.back() = std::max(busiest.back(), ThreadMilliseconds() - start);
                  std::this_thread::yield(); // to the workers that open movies
              });
    }
    std::ranges::sort(beginnings);
    std::ranges::sort(busiest);
    fmt::print("the busiest frame of a battle at triple speed, without drawing: {:.2f} ms (under 2)\n",
               busiest[busiest.size() / 2]);
    fmt::print("from the start button to the first turn, on all threads: {:.0f} ms (under 300)\n",
               beginnings[beginnings.size() / 2]);
    megabytes.push_back(MegabytesInUse());
    fmt::print("memory over 100 battles, after every 20: {:.1f} MB (no growth)\n", fmt::join(megabytes, ", "));
}

} // namespace

int main()
{
    setenv("SDL_AUDIODRIVER", "dummy", true);
    Journey journey("bench-battle", {}); // one that takes no pictures would not pack them into atlases
    return journey.Play({.start = Step::Read("start as veteran")}, Measure) ? 0 : 1;
}

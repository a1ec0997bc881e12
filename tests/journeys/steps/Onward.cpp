// For long ways, on which it depends on the day and on luck what pops up.

#include "tests/journeys/run/Verb.h"

namespace
{

/// What leads on without deciding anything, the most harmless first.
constexpr const char* waysOn[]{
    "tap TipsNext",        "tap TipsClose", "tap =\"閉じる\"",        "tap =\"あとで\"",
    "tap =\"キャンセル\"", "tap =\"OK\"",   "tap Skip in LoginBonus", "tap =\"次へ\"",
};

void GoOn(Player& player)
{
    for (const char* way : waysOn)
        if (const auto point = Screen::Reach(Step::Read(way).Thing(0)))
            return player.Tap(*point);
    if (Screen::Find({"RootPopup"}) && !Screen::Find(Step::Read("see \"タップして\"").Thing(0)))
        player.Back();
    else
        player.Tap(Screen::FromPixels({640, 60}));
}

void Onward(Player& player, const Step& step)
{
    constexpr double look = 0.5, calm = 1.5, longest = 120;
    const Screen::Thing& goal = step.Thing(0);
    for (double spent = 0, free = 0; free < calm; spent += look)
    {
        if (spent > longest)
            throw std::runtime_error(goal.Text() + " does not come within reach");
        player.StepFor(look);
        for (const char* error : {"SimpleErrorPopup", "ConnectionErrorPopup"})
            if (Screen::Find({error}))
                throw std::runtime_error("an error stands in the way");
        free = Screen::Reach(goal) ? free + look : 0;
        if (free == 0)
            GoOn(player);
    }
}

const Verb UNNAMED[]{{"onward", Onward}};

} // namespace

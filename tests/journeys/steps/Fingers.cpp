// What a player does with fingers and keys.

#include "engine/view/ui/TextInput.h"
#include "tests/journeys/run/Verb.h"
#include "tests/journeys/run/Watch.h"

#include <SDL2/SDL.h>

namespace
{

Vec2 Direction(const std::string& word)
{
    static const std::map<std::string, Vec2> directions{
        {"left", {-1, 0}}, {"right", {1, 0}}, {"up", {0, 1}}, {"down", {0, -1}}};
    const auto found = directions.find(word);
    if (found == directions.end())
        throw std::runtime_error(word + " is none of left, right, up and down");
    return found->second;
}

void WaitForField(Player& player)
{
    if (!player.StepUntil([] { return TextInput::Focused() != nullptr; }, 1))
        throw std::runtime_error("no text field was tapped");
}

/// As one taps through a story: whenever it can be reached, and never once the goal is there.
void TapUntil(Player& player, const Screen::Thing& thing, const Screen::Thing& goal, double seconds)
{
    const auto isThere = [&] { return Screen::Find(goal) != nullptr; };
    for (double spent = 0; !player.StepUntil(isThere, 0.2); spent += 0.3)
    {
        if (spent > seconds)
            throw std::runtime_error(goal.Text() + " does not appear");
        if (thing.word.starts_with('@'))
            player.Tap(player.WaitToReach(thing));
        else if (const auto point = Screen::Reach(thing))
            player.Tap(*point);
    }
}

void Tap(Player& player, const Step& step)
{
    if (step.Says(1, "until"))
        return TapUntil(player, step.Thing(0), step.Thing(2), step.Number(3, 120));
    const Vec2 point = player.WaitToReach(step.Thing(0));
    for (int i = 0; i < step.Number(1, 1); ++i)
        player.Tap(point);
}

void Hold(Player& player, const Step& step)
{
    player.Tap(player.WaitToReach(step.Thing(0)), step.Number(1, 0.5));
}

void Drag(Player& player, const Step& step)
{
    const Vec2 from = player.WaitToReach(step.Thing(0));
    const bool isOnto = step.Says(1, "onto");
    const Vec2 to = isOnto ? player.WaitToReach(step.Thing(2))
                           : from + Vec2{static_cast<float>(step.Number(1)), -static_cast<float>(step.Number(2, 0))};
    player.Press(from);
    player.StepFor(step.Number(3, 0));
    player.MoveTo(to, 0.2);
    player.StepFor(0.3); // nothing glides on
    player.Release();
}

void Swipe(Player& player, const Step& step)
{
    const Vec2 from = player.WaitToReach(step.Thing(0));
    player.Press(from);
    player.MoveTo(from + Direction(step.Word(1)) * static_cast<float>(step.Number(2, 240)), 0.1);
    player.Release();
}

/// Towards the list's end until it shows nothing new, then towards its beginning.
void Scroll(Player& player, const Step& step)
{
    if (!step.Says(1, "to"))
        throw std::runtime_error("scroll LIST to THING");
    const Screen::Thing& goal = step.Thing(2);
    const Vec2 from = player.WaitToReach(step.Thing(0));
    const Ptr<Node> list = &player.WaitFor(step.Thing(0));
    const Vec2 stride = list->Size() * 0.4f;
    const auto showing = [&]
    {
        std::vector<std::tuple<Node*, long, long>> places;
        Screen::Each(
            [&](Node& node)
            {
                const Node* parent = node.Parent();
                if ((parent && (parent == list || parent->Parent() == list)) || !Screen::TextOf(node).empty())
                    places.emplace_back(&node, std::lround(node.WorldPosition().x / 8),
                                        std::lround(node.WorldPosition().y / 8));
            });
        return places;
    };
    for (const Vec2 way : {Vec2{0, stride.y}, Vec2{0, -stride.y}, Vec2{-stride.x, 0}, Vec2{stride.x, 0}})
        for (int drags = 0; drags < 200; ++drags)
        {
            if (Screen::Find(goal))
                return;
            const auto before = showing();
            player.Press(from);
            player.MoveTo(from + way, 0.1);
            player.StepFor(0.3);
            player.Release();
            player.StepFor(0.5);
            if (showing() == before)
                break;
        }
    throw std::runtime_error(goal.Text() + " is nowhere in it");
}

void Press(Player& player, const Step& step)
{
    player.Press(player.WaitToReach(step.Thing(0)));
}

void Type(Player& player, const Step& step)
{
    player.GetWatch().Typed(step.Word(0));
    WaitForField(player);
    player.Type(step.Word(0));
}

void Erase(Player& player, const Step&)
{
    WaitForField(player);
    player.Key(SDLK_a, KMOD_LCTRL);
    player.Key(SDLK_BACKSPACE);
}

void Enter(Player& player, const Step&)
{
    WaitForField(player);
    player.Key(SDLK_RETURN);
}

const Verb UNNAMED[]{
    {"tap", Tap},
    {"hold", Hold},
    {"drag", Drag},
    {"swipe", Swipe},
    {"scroll", Scroll},
    {"press", Press},
    {"move", [](Player& player, const Step& step) { player.MoveTo(player.WaitToReach(step.Thing(0)), 0.2); }},
    {"release", [](Player& player, const Step&) { player.Release(); }},
    {"type", Type},
    {"erase", Erase},
    {"enter", Enter},
    {"back", [](Player& player, const Step&) { player.Back(); }},
};

} // namespace

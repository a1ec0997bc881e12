// What a player waits for and checks with the eyes.

#include "controls/button/BaseButton.h"
#include "engine/view/ui/Image.h"
#include "engine/view/ui/Stage.h"
#include "engine/view/ui/Toggle.h"
#include "tests/journeys/run/Verb.h"
#include "tests/journeys/run/Watch.h"

namespace
{

// Has three forms: "wait 0.5" lets that time pass, "wait Talk" waits until the thing is there, and
// "wait gone Talk" until it is not. The last two take a limit as a further number, or else
// Player::patience.
void Wait(Player& player, const Step& step)
{
    if (step.IsNumber(0))
        player.StepFor(step.Number(0));
    else if (!step.Says(0, "gone"))
        player.WaitFor(step.Thing(0), step.Number(1, Player::patience));
    else if (!player.StepUntil([&] { return !Screen::Find(step.Thing(1)); }, step.Number(2, Player::patience)))
        throw std::runtime_error(step.Thing(1).Text() + " stays");
}

// Turns a missing thing into the step's failure, so callers can use the node without asking
// whether it is there.
Node& Seen(const Screen::Thing& thing)
{
    Node* node = Screen::Find(thing);
    if (!node)
        throw std::runtime_error(thing.Text() + " is not there");
    return *node;
}

const std::vector<Screen::Thing>& Things(const Step& step)
{
    step.Thing(0); // a check of nothing cannot fail
    return step.things;
}

void See(Player&, const Step& step)
{
    for (const Screen::Thing& thing : Things(step))
        Seen(thing);
}

// Looks once and does not wait, and fails at the first thing found. The path in the error tells
// which node matched.
void Miss(Player&, const Step& step)
{
    for (const Screen::Thing& thing : Things(step))
        if (const Node* node = Screen::Find(thing))
            throw std::runtime_error(thing.Text() + " is there: " + node->Path());
}

// The count has to match exactly, and 0 is a valid number to ask for.
void Number(Player&, const Step& step)
{
    if (const auto found = std::ssize(Screen::FindAll(step.Thing(0))); found != step.Number(1))
        throw std::runtime_error(fmt::format("{} are seen", found));
}

void Painted(Player&, const Step& step)
{
    // The image has to sit on the found node itself. One with a sprite but no texture fails like a
    // missing one.
    for (const Screen::Thing& thing : Things(step))
        if (const auto* image = Seen(thing).Get<Image>(); !image || !image->GetSprite().texture)
            throw std::runtime_error(thing.Text() + " has no picture");
}

void Fills(Player&, const Step& step)
{
    for (const Screen::Thing& thing : Things(step))
    {
        const Node& node = Seen(thing);
        const Vec2 min = node.ToWorld(node.Area().min);
        const Vec2 max = node.ToWorld(node.Area().max);
        // World coordinates have their origin in the middle of the stage, so its edges lie half
        // its size away; one unit is allowed for rounding. On a stage of 1280 by 720 the corner is
        // (639, 359): a left edge at -639.5 passes, one at -638 does not.
        const Vec2 corner = Stage::Size() * 0.5f - Vec2{1, 1};
        if (min.x > -corner.x || min.y > -corner.y || max.x < corner.x || max.y < corner.y)
            throw std::runtime_error(thing.Text() + " leaves a part of the screen free");
    }
}

/// The control that the thing is, belongs to or holds.
template<class Kind>
Kind* ControlOf(const Node& node)
{
    // The way up is tried before the way down, so the label inside a button leads to that button.
    Kind* control = node.GetInParents<Kind>();
    return control ? control : node.GetInChildren<Kind>(false);
}

// A thing without a button fails both enabled and disabled, so neither can pass for want of a
// control.
template<bool wanted>
void Enabled(Player&, const Step& step)
{
    for (const Screen::Thing& thing : Things(step))
    {
        const auto* button = ControlOf<BaseButton>(Seen(thing));
        if (!button || button->IsEnable() != wanted)
            throw std::runtime_error(thing.Text() + (!button  ? " is no button"
                                                     : wanted ? " is disabled"
                                                              : " is enabled"));
    }
}

template<bool wanted>
void On(Player&, const Step& step)
{
    for (const Screen::Thing& thing : Things(step))
    {
        const auto* toggle = ControlOf<Toggle>(Seen(thing));
        const auto* button = ControlOf<BaseButton>(Seen(thing));
        if (!toggle && !button)
            throw std::runtime_error(thing.Text() + " is no button");
        // Where both a toggle and a button are found, the toggle's state decides.
        if ((toggle ? toggle->IsOn() : button->IsOn()) != wanted)
            throw std::runtime_error(thing.Text() + (wanted ? " is off" : " is on"));
    }
}

template<bool wanted>
void Landscape(Player& player, const Step&)
{
    // Turning may take some frames, so this waits for the wanted side instead of looking once.
    if (!player.StepUntil([] { return Stage::IsLandscape() == wanted; }))
        throw std::runtime_error("the screen does not turn");
}

// ---- Pictures ----

void Save(const Player& player, const Picture& picture, const std::string& name)
{
    if (const std::string path = player.GetSetting().folder + "/" + name + ".png"; !picture.SavePng(path))
        throw std::runtime_error("cannot write " + path);
}

void TakePicture(Player& player, const Step& step)
{
    const std::string& name = step.Word(0);
    // One frame passes first, so that the picture shows what the steps before it changed. The
    // watch looks even when no pictures are taken, which keeps its findings the same with either
    // setting.
    player.StepFor(Player::frame);
    player.GetWatch().Look(true);
    if (player.GetSetting().takesPictures)
        Save(player, player.GetStage().Screenshot(), name);
}

// Each target pixel is the mean of a block of 2 by 2, part by part: 10, 20, 30 and 41 give 101 / 4
// = 25. The sum is an int, so four times 255 does not overflow. An odd last row or column is
// dropped, and what would reach past the target is cut off.
void CopyAtHalfSize(const Picture& from, Picture& to, int left, int top)
{
    for (int y = 0; y < from.height / 2 && top + y < to.height; ++y)
        for (int x = 0; x < from.width / 2 && left + x < to.width; ++x)
            for (int part = 0; part < 4; ++part)
                to.At(left + x, top + y)[part] =
                    static_cast<std::uint8_t>((from.At(2 * x, 2 * y)[part] + from.At(2 * x + 1, 2 * y)[part] +
                                               from.At(2 * x, 2 * y + 1)[part] + from.At(2 * x + 1, 2 * y + 1)[part]) /
                                              4);
}

/// A motion on one sheet, three pictures a row.
void TakePictures(Player& player, const Step& step)
{
    constexpr int columns = 3;
    const std::string& name = step.Word(0);
    const int count = std::max(1, static_cast<int>(step.Number(1, 6)));
    Picture sheet;
    Vec2 cell;
    for (int i = 0; i < count; ++i)
    {
        // The time passes before the setting is asked, so a journey runs alike with and without
        // pictures. The first shot comes after one frame, the others after the step's third value
        // or 0.2.
        player.StepFor(i == 0 ? Player::frame : step.Number(2, 0.2));
        if (!player.GetSetting().takesPictures)
            continue;
        const Picture shot = player.GetStage().Screenshot();
        if (i == 0)
        {
            cell = {static_cast<float>(shot.width / 2), static_cast<float>(shot.height / 2)};
            // The rows are rounded up: 7 pictures need (7 + 2) / 3 = 3. Fewer than three pictures
            // make a narrower sheet. Picture 4, counted from 0, then lands in column 1 of row 1.
            sheet = Picture(int(cell.x) * std::min(count, columns), int(cell.y) * ((count + columns - 1) / columns));
        }
        CopyAtHalfSize(shot, sheet, i % columns * int(cell.x), i / columns * int(cell.y));
    }
    if (player.GetSetting().takesPictures)
        Save(player, sheet, name);
}

// ---- Steps around steps ----

template<bool wanted>
void If(Player& player, const Step& step)
{
    // The first thing is the condition and the rest is a step of its own, as in "if Talk tap
    // CloseTalk". It looks once, without waiting.
    if ((Screen::Find(step.Thing(0)) != nullptr) == wanted)
        player.Do(step.From(1));
}

void Repeat(Player& player, const Step& step)
{
    for (int i = 0; i < step.Number(0); ++i)
        player.Do(step.From(1));
}

void Follow(Player& player, const Step& step)
{
    if (step.part.empty())
        throw std::runtime_error("follow NAME");
    for (const Step& each : step.part)
        try
        {
            player.Do(each);
        }
        catch (const std::exception& error)
        {
            // The failing step's text goes in front of its error. Where one follow runs another,
            // each level adds its line, so the message leads from the outermost step to the one
            // that failed.
            throw std::runtime_error(each.Text() + "\n  " + error.what());
        }
}

const Verb UNNAMED[]{
    {"wait", Wait},
    {"rest", [](Player& player, const Step&) { player.Rest(); }},
    {"see", See},
    {"miss", Miss},
    {"number", Number},
    {"painted", Painted},
    {"fills", Fills},
    {"enabled", Enabled<true>},
    {"disabled", Enabled<false>},
    {"on", On<true>},
    {"off", On<false>},
    {"landscape", Landscape<true>},
    {"portrait", Landscape<false>},
    {"picture", TakePicture},
    {"pictures", TakePictures},
    {"if", If<true>},
    {"unless", If<false>},
    {"repeat", Repeat},
    {"follow", Follow},
};

} // namespace

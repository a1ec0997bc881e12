/*
 * Plays random steps and records each as a line of a script that can be played again. Wander
 * starts the game again and again; for each start a Walk looks at the controls, draws a step,
 * writes it down and plays it, until a limit, a finding or a drawn end stops it. The count of
 * steps and the layouts seen pass from one start to the next through a notes file. The random
 * sequence depends only on the seed and that count.
 */
#include "Wanderer.h"

#include "Curiosity.h"
#include "Notes.h"
#include "Watch.h"
#include "engine/view/ui/Stage.h"
#include "engine/view/ui/TextInput.h"

#include <iostream>

namespace
{

constexpr int stepsOfAPlayer = 5000; // then the next one comes
constexpr std::array players{"veteran", "beginner", "newcomer"};
constexpr double longestWithoutEffect = 60;
constexpr int endsPerMille = 8; // of the steps

const std::vector<std::string> texts{
    "あ",
    "ゆうひ",
    "Abc 123",
    "0",
    "-1",
    "99999999999",
    " ",
    "a@example.com",
    "😀",
    "<b>太</b>",
    "<size=99>",
    "{9}",
    "[:x]",
    "%s\\n'; --",
    "ＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷＷ",
};
// A connection that dies before its first byte is tried again unasked, hence twice.
const std::vector<std::string> mishaps{"refuse times=2", "cut=10", "result=600001", "result=100001", "result=200001"};
const std::vector<std::string> jumps{"+30s", "+3m", "+10m", "+1h", "+5h", "+1d"};
const std::vector<std::string> directions{"left", "right", "up", "down"};
// Mostly in the middle of what the last step has started.
const std::vector<double> pauses{0, 0, 0.02, 0.05, 0.1, 0.2, 0.3, 0.5, 0.6, 1.5};

// Carried over all starts of one wander. The count also decides when the next player comes and how
// the next Walk is seeded.
struct Progress : Record
{
    int steps = 0;
    std::vector<std::string> layouts;
    FIELDS(Record, steps, layouts)
};

/// What a touch may change. Numbers are left out, because clocks change them too.
std::size_t Appearance(const Curiosity::Controls& controls)
{
    // Addresses stand for the controls and texts for the rest. With the digits gone, "12:04" and
    // "12:05" both become ":", so a running clock does not pass for an effect.
    std::string all;
    for (const auto& [node, point] : controls)
        all += fmt::format("{} ", static_cast<void*>(node));
    all += Screen::Texts();
    std::erase_if(all, [](char c) { return c >= '0' && c <= '9'; });
    return std::hash<std::string>()(all);
}

/// From one start of the game to the next.
class Walk
{
public:
    // The seed fills the upper half and the steps so far the lower, so each start draws
    // differently and yet the same seed draws the same again. With seed 3 after 5000 steps it is 3
    // << 32 | 5000.
    Walk(Player& player, std::string script, Progress& progress, int seed)
        : _player(player), _script(std::move(script)), _file(_script, std::ios::app), _progress(progress),
          _chance(static_cast<std::uint64_t>(seed) << 32 | static_cast<std::uint64_t>(progress.steps))
    {
        // Some of these look like placeholders, such as "{9}" and "[:x]". Unless the Watch knows
        // them as typed, it would report them once they show on the screen.
        for (const std::string& text : texts)
            player.GetWatch().Typed(text);
    }

    void Go(int lastStep)
    {
        double lastEffect = Clock::Now();
        std::size_t before = 0;
        while (_progress.steps < lastStep && !Stage::IsQuitting() && !_player.GetWatch().HasFindings())
        {
            const Curiosity::Controls controls = Screen::Controls();
            // The exchange comes first in the condition, so the last appearance is kept up to date
            // even while there are no controls; but only a change that leaves controls to touch
            // restarts the minute.
            if (const std::size_t now = Appearance(controls); std::exchange(before, now) != now && !controls.empty())
                lastEffect = Clock::Now();
            if (Clock::Now() - lastEffect > longestWithoutEffect)
                return _player.GetWatch().Note("for a minute no tap or key has had any effect");
            // Counted before the end is drawn. Otherwise a Walk that ends at its first draw would
            // leave the count as it was, and the next one would get the same seed and end there
            // too, without end.
            ++_progress.steps;
            if (_chance.Int(0, 1000) < endsPerMille)
                break; // in the midst of whatever runs
            Do(Next(controls));
            if (const double pause = _chance.Pick(pauses); pause > 0 && !Stage::IsQuitting())
                Do(fmt::format("wait {}", pause));
        }
        Do("server well");
    }

private:
    /// Written down first: it may be the last thing that the process does.
    void Do(const std::string& line)
    {
        // The flush by endl matters: a line still in the buffer would be lost if the step brought
        // the process down.
        _file << line << std::endl;
        _player.Play({Step::Read(line, _script + ", step", _progress.steps)});
    }

    // With a text field in focus, three of four steps go to it, and a quarter of those erase.
    // Otherwise the lot decides between clock, server, back key and touch.
    std::string Next(const Curiosity::Controls& controls)
    {
        if (TextInput::Focused() && _chance.Int(0, 3) > 0)
            return _chance.Int(0, 3) == 0 ? "erase" : fmt::format("type \"{}\"", _chance.Pick(texts));
        int lot = _chance.Int(0, 1000);
        // Each call takes its share off the lot, so the shares lie side by side. A lot of 50
        // becomes 47, then 40, then -40, which means "back"; 0 to 2 is the clock and 3 to 9 the
        // server.
        const auto drawn = [&](int perMille) { return (lot -= perMille) < 0; };
        if (drawn(3))
            return "clock " + _chance.Pick(jumps);
        if (drawn(7))
            return "server fails \"api/*\" " + _chance.Pick(mishaps);
        if (drawn(80))
            return "back";
        // Without controls it has to be anywhere, since there is nothing to choose from.
        const bool isAnywhere = controls.empty() || drawn(60);
        const Vec2 size = Stage::Size();
        const Vec2 at = isAnywhere ? Vec2{_chance.Float(0, size.x), _chance.Float(0, size.y)}
                                   : Screen::ToPixels(_curiosity.Choose(controls, _chance).second);
        const std::string place = fmt::format("@{:.0f},{:.0f}", at.x, at.y);
        const int way = _chance.Int(0, 100);
        if (way < 8)
            return fmt::format("tap {} 2", place);
        if (way < 15)
            return "hold " + place;
        if (way < 20)
            return fmt::format("drag {} {} {}", place, _chance.Int(-400, 400), _chance.Int(-300, 300));
        if (way < 26)
            return fmt::format("swipe {} {}", place, _chance.Pick(directions));
        return "tap " + place;
    }

    Player& _player;
    std::string _script;
    // Opened with _script, so it has to be declared after it.
    std::ofstream _file;
    Progress& _progress;
    RandomGenerator _chance;
    Curiosity _curiosity;
};

} // namespace

bool Wander(int seed, int steps, const Journey::Options& options)
{
    const std::string name = fmt::format("wander-{}", seed);
    Journey journey(name, options);
    const std::string script = journey.Folder() + ".txt";
    const std::string notes = journey.Folder() + "/progress.json";
    // Empties what an earlier run with this seed has left; from here on the file is only appended
    // to.
    std::ofstream(script) << "# The steps of ./test wander " << seed << '\n';

    Progress progress;
    bool isGood = true;
    while (isGood && progress.steps < steps)
    {
        std::string start = "start";
        // Only the first start of each 5000 steps names a player. Seed 1 begins with the veteran,
        // goes on with the beginner at step 5000 and the newcomer at 10000; seed 2 begins with the
        // beginner.
        if (progress.steps % stepsOfAPlayer == 0)
            start +=
                fmt::format(" as {} greeted", players[(seed - 1 + progress.steps / stepsOfAPlayer) % players.size()]);
        std::ofstream(script, std::ios::app) << start << '\n';
        isGood = journey.Play({.start = Step::Read(start)},
                              [&](Player& player)
                              {
                                  // Stops the Walk right at the border, after 7300 steps at 10000,
                                  // so that the remainder above does become 0 there.
                                  const int playersLast = (progress.steps / stepsOfAPlayer + 1) * stepsOfAPlayer;
                                  Walk(player, script, progress, seed).Go(std::min(steps, playersLast));
                                  std::set<std::string> layouts = player.GetWatch().Layouts();
                                  layouts.insert(progress.layouts.begin(), progress.layouts.end());
                                  progress.layouts.assign(layouts.begin(), layouts.end());
                                  WriteNotes(notes, progress);
                              });
        // Progress is taken from the file that the callback wrote, not from the variable it
        // captured.
        progress = ReadNotes<Progress>(notes);
    }
    std::cout << "It saw " << progress.layouts.size() << " layouts:\n";
    for (const std::string& layout : progress.layouts)
        std::cout << "  " << layout << '\n';
    if (isGood)
        std::cout << name << ": " << steps << " steps found nothing\n";
    else
        std::cout << name << " found something; again with: ./test journey " << script << '\n';
    return isGood;
}

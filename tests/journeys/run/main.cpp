/*
 * Reads the command line and hands over to one of four ways to play: a single journey, a sweep, a
 * wander or a series of kills. It exits with 0 when all went well, 1 when something failed or
 * threw, and 2 when the arguments make no sense.
 */
#include "Kills.h"
#include "Sweep.h"
#include "Wanderer.h"
#include "tests/support/LeakCheck.h"

#include <iostream>
#include <thread>

namespace
{

constexpr std::string_view usage = R"(journey SCRIPT               plays a journey, see tests/journeys/README.md
journey sweep SCRIPT...      plays them again with each request failing
journey wander SEED STEPS    plays at random
journey kill SCRIPT SEED NUMBER   kills the game at so many random moments of it
  --settings FILE  against the server that these settings name, instead of one of its own
  --content DIR    what the packer made
  --out DIR        receives the pictures
  --after DIR      begins with a copy of the device and the server that another journey left there
  --no-pictures    takes none, unless JOURNEY_PICTURES is set
  --short          the sweep fails each request in one way only
  --path PATTERN   and only these requests
  --notes DIR      does not play them first: each was played with the same "--notes DIR" before
  --jobs NUMBER    and plays so many at once
)";

bool Play(const std::string& script, const Journey::Options& options)
{
    const std::vector<Sitting> sittings = Sitting::Divide(ReadScript(script));
    const std::string name = std::filesystem::path(script).stem();
    Journey journey(name, options);
    // Stops at the first sitting that fails; those after it are not played.
    if (!std::ranges::all_of(sittings, [&](const Sitting& sitting) { return journey.Play(sitting); }))
        return false;
    std::cout << name << ": arrived, pictures in " << journey.Folder() << '\n';
    return true;
}

} // namespace

int main(int count, char** arguments)
try
{
    // Declared first and therefore destroyed last, after the options and words below.
    const LeakCheck leakCheck;
    // Has to be set before SDL opens its audio; it replaces a driver set from outside.
    setenv("SDL_AUDIODRIVER", "dummy", true);

    Journey::Options options;
    SweepOptions sweep{.jobs = static_cast<int>(std::thread::hardware_concurrency())};
    std::vector<std::string> words;
    // Options may stand anywhere between the words. Whatever else begins with a dash ends in the
    // usage text, so a negative seed cannot be given.
    for (int i = 1; i < count; ++i)
    {
        const std::string_view word = arguments[i];
        // Moves the loop on past the value. At the end of the line it gives an empty string, which
        // for --jobs makes stoi throw and the program exit with 1.
        const auto value = [&] { return i + 1 < count ? std::string(arguments[++i]) : std::string(); };
        if (word == "--settings")
            options.settings = value();
        else if (word == "--content")
            options.content = value();
        else if (word == "--out")
            options.out = value();
        else if (word == "--after")
            options.after = value();
        else if (word == "--no-pictures")
            options.takesPictures = std::getenv("JOURNEY_PICTURES");
        else if (word == "--short")
            sweep.isShort = true;
        else if (word == "--path")
            sweep.path = value();
        else if (word == "--notes")
            sweep.notes = value();
        else if (word == "--jobs")
            sweep.jobs = std::stoi(value());
        else if (!word.starts_with('-'))
            words.emplace_back(word);
        else
            return std::cerr << usage, 2;
    }
    // From here on the number of words decides as well: a lone "sweep" is taken for the name of a
    // script.
    if (words.size() > 1 && words[0] == "sweep")
        return Sweep({words.begin() + 1, words.end()}, sweep, options) ? 0 : 1;
    if (words.size() == 3 && words[0] == "wander")
        return Wander(std::stoi(words[1]), std::stoi(words[2]), options) ? 0 : 1;
    if (words.size() == 4 && words[0] == "kill")
        return Kill(words[1], {std::stoi(words[2]), std::stoi(words[3]), sweep.jobs}, options) ? 0 : 1;
    if (words.size() != 1)
        return std::cerr << usage, 2;
    // With --notes, a single journey is played and noted for a later sweep with the same folder.
    const bool isGood = sweep.notes.empty() ? Play(words[0], options) : PlayAndNote(words[0], sweep.notes, options);
    return isGood ? 0 : 1;
}
catch (const std::exception& error)
{
    std::cerr << error.what() << '\n';
    return 1;
}

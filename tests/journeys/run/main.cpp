#include "LocalServer.h"
#include "OwnProcess.h"
#include "Player.h"
#include "app/Game.h"
#include "engine/base/Engine.h"
#include "engine/view/ui/Stage.h"

#include <iostream>

namespace
{

constexpr std::string_view usage = R"(journey SCRIPT [--settings FILE]
  Plays a journey, see tests/journeys/README.md.
  --settings FILE  against the server that these settings name, instead of one of its own
  --content DIR    what the packer made
  --out DIR        receives the pictures
)";

struct Options
{
    std::string script;
    std::string settings;
    std::string content = "build/content";
    std::string out = "build/shots";
};

/// From one start of the game to the next.
struct Sitting
{
    bool isFresh = false;
    std::vector<Step> steps;
};

std::vector<Sitting> Divide(const std::vector<Step>& steps)
{
    std::vector<Sitting> sittings;
    for (const Step& step : steps)
    {
        if (step.word == "start")
            sittings.push_back({.isFresh = !step.things.empty() && step.things.front().word == "fresh"});
        else if (sittings.empty() || !Player::Knows(step.word))
            throw std::runtime_error(step.Text() + (sittings.empty() ? ": a journey begins with start" : ": what?"));
        else
            sittings.back().steps.push_back(step);
    }
    return sittings;
}

bool Play(const Sitting& sitting, const std::string& settings, const Player::Places& places)
{
    return InOwnProcess(
        [&]
        {
            const auto game = Game::Start({.settings = settings, .dataFolder = places.dataFolder, .offscreen = true});
            if (!game)
                throw std::runtime_error(game.error());
            Engine::draw = nullptr; // nobody looks, except at the pictures
            Player((*game)->GetStage(), places).Play(sitting.steps);
        });
}

int Run(const Options& options)
{
    const std::vector<Sitting> sittings = Divide(ReadScript(options.script));
    const std::string name = std::filesystem::path(options.script).stem();
    Player::Places places{.pictures = options.out + "/" + name, .dataFolder = options.out + "/" + name + "/data"};
    std::filesystem::remove_all(places.pictures);
    std::filesystem::create_directories(places.dataFolder);

    std::optional<LocalServer> server;
    std::string settings = options.settings;
    if (settings.empty())
    {
        const std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "server";
        server.emplace(program, std::filesystem::absolute(options.content), places.pictures + "/server");
        settings = server->GameSettings();
        places.server = server->Address();
    }
    for (const Sitting& sitting : sittings)
    {
        if (sitting.isFresh)
        {
            std::filesystem::remove_all(places.dataFolder);
            std::filesystem::create_directories(places.dataFolder);
        }
        if (!Play(sitting, settings, places))
            return 1;
    }
    std::cout << name << ": arrived, pictures in " << places.pictures << '\n';
    return 0;
}

} // namespace

int main(int count, char** arguments)
{
    Options options;
    for (int i = 1; i < count; ++i)
    {
        const std::string_view word = arguments[i];
        const auto value = [&] { return i + 1 < count ? std::string(arguments[++i]) : std::string(); };
        if (word == "--settings")
            options.settings = value();
        else if (word == "--content")
            options.content = value();
        else if (word == "--out")
            options.out = value();
        else if (options.script.empty() && !word.starts_with('-'))
            options.script = word;
        else
            return std::cerr << usage, 2;
    }
    if (options.script.empty())
        return std::cerr << usage, 2;
    try
    {
        return Run(options);
    }
    catch (const std::exception& error)
    {
        std::cerr << error.what() << '\n';
        return 1;
    }
}

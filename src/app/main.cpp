/*
 * Turns the command line into options, starts the game with them and runs it until it ends. The
 * exit code is 2 for bad arguments, 1 for a failed start or run, and 0 otherwise, as main returns
 * 0 when it reaches its end.
 */
#include "app/Game.h"
#include "engine/view/ui/Stage.h"

#include <iostream>

namespace
{
constexpr std::string_view usage = "game --settings FILE --data FOLDER [--offscreen]\n";
}

int main(int count, char** arguments)
{
    Game::Options options;
    for (int i = 1; i < count; ++i)
    {
        const std::string_view option = arguments[i];
        // An option that needs a value but stands last fails `i + 1 < count` and so ends at the
        // usage text.
        if (option == "--offscreen")
            options.offscreen = true;
        else if (option == "--settings" && i + 1 < count)
            options.settings = arguments[++i];
        else if (option == "--data" && i + 1 < count)
            options.dataFolder = arguments[++i];
        else
            return std::cerr << usage, 2;
    }
    if (options.settings.empty() || options.dataFolder.empty())
        return std::cerr << usage, 2;

    const auto game = Game::Start(options);
    if (!game)
    {
        std::cerr << game.error() << '\n';
        return 1;
    }
    if (const auto played = (*game)->Run(); !played)
    {
        std::cerr << played.error() << '\n';
        (*game)->GetStage().Tell(played.error());
        return 1;
    }
}

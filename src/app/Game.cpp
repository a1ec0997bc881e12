#include "app/Game.h"

#include "api/client/HttpManager.h"
#include "core/corelib/VyxFilePath.h"
#include "core/util/AppSettings.h"
#include "engine/base/Engine.h"
#include "engine/view/ui/Stage.h"
#include "resources/ResourceManager.h"
#include "shell/Scenes.h"
#include "shell/start/StartFailure.h"

#include <malloc.h>

namespace
{

/// The seal of the title's letter.
constexpr const char* icon = R"(<svg xmlns="http://www.w3.org/2000/svg" width="128" height="128" viewBox="0 0 64 64">
<path fill="#D6456F" d="M57.2 32Q63.6 40.5 53.8 44.6 55.2 55.2 44.6 53.8 40.5 63.6 32 57.2 23.5 63.6 19.4 53.8 8.8 55.2
10.2 44.6 0.4 40.5 6.8 32 0.4 23.5 10.2 19.4 8.8 8.8 19.4 10.2 23.5 0.4 32 6.8 40.5 0.4 44.6 10.2 55.2 8.8 53.8 19.4 63.6
23.5 57.2 32Z"/>
<path fill="#FFFFFF" d="M32 45.78C14.78 34.3 15.93 19.37 26.26 19.37 29.7 19.37 32 21.67 32 24.54 32 21.67 34.3 19.37
37.74 19.37 48.07 19.37 49.22 34.3 32 45.78Z"/></svg>)";

} // namespace

std::expected<std::unique_ptr<Game>, std::string> Game::Start(const Options& options)
{
#ifdef M_MMAP_THRESHOLD
    // Pictures come and go with every page. With memory of their own they leave no holes between smaller things, which
    // would grow from page to page.
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
#endif
    try
    {
        AppSettings::Load(options.settings);
    }
    catch (const std::exception& error)
    {
        return std::unexpected(error.what());
    }
    VyxFilePath::persistentDataPath = options.dataFolder;

    auto stage =
        Stage::Open({.title = "ゆうぐれ便り", .name = "yugure-dayori", .icon = icon, .offscreen = options.offscreen});
    if (!stage)
        return std::unexpected(stage.error() + (options.offscreen ? "." : "; --offscreen plays without one."));

    std::unique_ptr<Game> game(new Game);
    game->_stage = std::move(*stage);
    StartFailure::Watch(Scenes::Load(Scenes::START_UP));
    return game;
}

std::expected<void, std::string> Game::Run()
{
    if (StartFailure::text.empty())
        Stage::Run();
    if (StartFailure::text.empty())
        return {};
    return std::unexpected("The game cannot start: " + StartFailure::text);
}

Game::~Game()
{
    // What has failed waits for the player, who answers no more.
    HttpManager::CancelRequests();
    ResourceManager::CancelDownload();
    Engine::ShutDown();
}

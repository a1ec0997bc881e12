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

    auto stage = Stage::Open({.title = "ゆうぐれ便り", .offscreen = options.offscreen});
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

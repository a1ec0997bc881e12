#pragma once

#include <expected>
#include <memory>
#include <string>

namespace engine
{
class Stage;
}

/// The one place where the floors are wired together and the first scene is opened.
class Game
{
public:
    struct Options
    {
        std::string settings;   // the settings file
        std::string dataFolder; // where downloads and local records are kept
        bool offscreen = false; // without a window
    };

    /// Fails with one sentence for the player. From then on every step of the engine plays.
    static std::expected<std::unique_ptr<Game>, std::string> Start(const Options& options);
    ~Game();

    /// Plays until the player leaves. Fails when the start does not get as far as the first page.
    std::expected<void, std::string> Run();
    Game(const Game&) = delete;
    Game& operator=(const Game&) = delete;

    Stage& GetStage() { return *_stage; }

private:
    Game() = default;

    std::unique_ptr<Stage> _stage;
};

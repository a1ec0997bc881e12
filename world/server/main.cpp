#include "core/corelib/FileUtil.h"
#include "masterdata/Cells.h"
#include "world/server/Memory.h"
#include "world/server/Server.h"

#include <csignal>

namespace
{

constexpr int lastDay = 9999;
constexpr int lastPort = 65535;

constexpr const char* usage = R"(The game's server on this machine.
  --data DIR           where players and keys are kept
  --content DIR        what the packer made
  --tables DIR         the master tables' sources, instead of the packed ones
  --sources DIR        the prepared players and the news, otherwise world
  --day NUMBER         moves the game forward to that day of its calendar
  --control            carries out what tests ask below /control
  --port NUMBER        where to listen; any free port without it
  --address-file FILE  receives the server's address
  --game-settings FILE receives the settings with which the game finds this server
)";

} // namespace

int main(int count, char** arguments)
try
{
    server::Server::Options options;
    std::string port = "0", day = "0", addressFile, gameSettings;
    const std::map<std::string_view, std::string*> known = {{"--data", &options.data},
                                                            {"--content", &options.content},
                                                            {"--tables", &options.tables},
                                                            {"--sources", &options.sources},
                                                            {"--day", &day},
                                                            {"--port", &port},
                                                            {"--address-file", &addressFile},
                                                            {"--game-settings", &gameSettings}};
    for (int i = 1; i < count; ++i)
    {
        const auto option = known.find(arguments[i]);
        if (arguments[i] == std::string_view("--control"))
            options.control = true;
        else if (option != known.end() && i + 1 < count)
            *option->second = arguments[++i];
        else
            return fmt::print(stderr, usage), 2;
    }
    options.port = Cells::TryInt(port).value_or(-1);
    options.day = Cells::TryInt(day).value_or(-1);
    if (options.data.empty() || options.content.empty() || options.port < 0 || options.port > lastPort ||
        options.day < 0 || options.day > lastDay)
        return fmt::print(stderr, usage), 2;

    // All threads leave these signals to the wait below.
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);

    server::ShareAndKeepMemory();
    const server::Server local(options);
    if (!gameSettings.empty())
        local.WriteGameSettings(gameSettings);
    if (!addressFile.empty() && !FileUtil::WriteSafely(addressFile, local.Address()))
        throw std::runtime_error("cannot write " + addressFile);
    fmt::print("listening on {}\n", local.Address());
    std::fflush(stdout);
    int signal = 0;
    sigwait(&ends, &signal);
}
catch (const std::exception& error)
{
    std::fprintf(stderr, "%s\n", error.what()); // on a full disk fmt::print would throw
    return 1;
}

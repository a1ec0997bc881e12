#include "core/corelib/FileUtil.h"
#include "world/server/Server.h"

#include <csignal>

namespace
{

constexpr const char* usage = R"(The game's server on this machine.
  --data DIR           where players and keys are kept
  --content DIR        what the packer made
  --tables DIR         the master tables' sources, instead of the packed ones
  --port NUMBER        where to listen; any free port without it
  --address-file FILE  receives the server's address
)";

} // namespace

int main(int count, char** arguments)
try
{
    server::Server::Options options;
    std::string port = "0", addressFile;
    const std::map<std::string_view, std::string*> known = {{"--data", &options.data},
                                                            {"--content", &options.content},
                                                            {"--tables", &options.tables},
                                                            {"--port", &port},
                                                            {"--address-file", &addressFile}};
    for (int i = 1; i < count; i += 2)
    {
        const auto option = known.find(arguments[i]);
        if (option == known.end() || i + 1 == count)
            return fmt::print(stderr, usage), 2;
        *option->second = arguments[i + 1];
    }
    if (options.data.empty() || options.content.empty())
        return fmt::print(stderr, usage), 2;
    options.port = std::stoi(port);

    // All threads leave these signals to the wait below.
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);

    const server::Server local(options);
    if (!addressFile.empty() && !FileUtil::WriteSafely(addressFile, local.Address()))
        throw std::runtime_error("cannot write " + addressFile);
    fmt::print("listening on {}\n", local.Address());
    std::fflush(stdout);
    int signal = 0;
    sigwait(&ends, &signal);
}
catch (const std::exception& error)
{
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}

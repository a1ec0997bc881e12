#include "LocalServer.h"

#include "core/corelib/FileUtil.h"

#include <csignal>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>

LocalServer::LocalServer(const std::string& program, const std::string& content, const std::string& data)
    : _gameSettings(data + "/settings.json")
{
    std::filesystem::create_directories(data);
    const std::string addressFile = data + "/address";
    std::filesystem::remove(addressFile);
    std::vector<std::string> words{program,       "--data",         data,        "--content",
                                   content,       "--address-file", addressFile, "--game-settings",
                                   _gameSettings, "--control"};
    std::vector<char*> arguments;
    for (std::string& word : words)
        arguments.push_back(word.data());
    arguments.push_back(nullptr);
    if (posix_spawn(&_process, program.c_str(), nullptr, nullptr, arguments.data(), environ) != 0)
        throw std::runtime_error("cannot start " + program);

    for (int i = 0; i < 1000 && !std::filesystem::exists(addressFile); ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    _address = FileUtil::Read(addressFile);
}

LocalServer::~LocalServer()
{
    kill(_process, SIGTERM);
    waitpid(_process, nullptr, 0);
}

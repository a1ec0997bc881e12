/*
 * Runs the server as a child process, and the constructor returns only when the child has written
 * its address to a file. The process id is the shared state: once IsWell has seen the end of the
 * child it becomes 0, so the destructor neither signals nor awaits an id that the system may have
 * given away again.
 */
#include "LocalServer.h"

#include "core/corelib/FileUtil.h"

#include <csignal>
#include <fcntl.h>
#include <iostream>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

LocalServer::LocalServer(const std::string& program, const std::string& content, const std::string& data)
    : _gameSettings(data + "/settings.json"), _logFile(data + "/log.txt")
{
    std::filesystem::create_directories(data);
    const std::string addressFile = data + "/address";
    // An address left by an earlier run in this folder would end the wait below at once.
    std::filesystem::remove(addressFile);
    std::vector<std::string> words{program,       "--data",         data,        "--content",
                                   content,       "--address-file", addressFile, "--game-settings",
                                   _gameSettings, "--control"};
    std::vector<char*> arguments;
    for (std::string& word : words)
        arguments.push_back(word.data());
    arguments.push_back(nullptr);

    _process = fork();
    if (_process == 0)
    {
        prctl(PR_SET_PDEATHSIG, SIGTERM); // also when the journey is broken off
        dup2(open("/dev/null", O_WRONLY), STDOUT_FILENO);
        dup2(open(_logFile.c_str(), O_WRONLY | O_CREAT | O_APPEND, 0644), STDERR_FILENO);
        execv(program.c_str(), arguments.data());
        // Reached only when execv fails; the parent then notices the end in its wait and throws.
        _exit(127);
    }
    for (; !std::filesystem::exists(addressFile); std::this_thread::sleep_for(std::chrono::milliseconds(2)))
        if (!IsWell())
            throw std::runtime_error("cannot start " + program);
    _address = FileUtil::Read(addressFile);
}

LocalServer::~LocalServer()
{
    if (_process <= 0)
        return;
    kill(_process, SIGTERM);
    waitpid(_process, nullptr, 0);
}

bool LocalServer::IsWell()
{
    // With WNOHANG the result is 0 as long as the child still runs.
    if (_process > 0 && waitpid(_process, nullptr, WNOHANG) != 0)
    {
        _process = 0;
        std::cerr << "the server has ended:\n" << FileUtil::Read(_logFile);
    }
    return _process > 0;
}

#pragma once

#include <string>
#include <sys/types.h>

/// The local server as a program of its own, as a player has it.
class LocalServer
{
public:
    /// Throws std::runtime_error when it does not start.
    LocalServer(const std::string& program, const std::string& content, const std::string& data);
    ~LocalServer();
    LocalServer(const LocalServer&) = delete;
    LocalServer& operator=(const LocalServer&) = delete;

    const std::string& Address() const { return _address; }
    /// The settings file with which a game finds it.
    const std::string& GameSettings() const { return _gameSettings; }
    /// What it writes to standard error.
    const std::string& LogFile() const { return _logFile; }
    /// False when it has ended by itself; its log is printed then.
    bool IsWell();

private:
    pid_t _process = 0;
    std::string _address;
    std::string _gameSettings;
    std::string _logFile;
};

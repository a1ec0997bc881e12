/*
 * Drops lines below the set level and passes the rest to one receiver or, without one, to standard
 * error. One mutex guards the level and both callbacks and stays locked while a callback runs, so
 * a callback that logs or sets anything here would lock it twice on one thread.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <mutex>

namespace engine
{

namespace
{
std::mutex mutex;
std::function<void(LogLevel, std::string_view)> receiver;
std::function<void(std::string_view)> errorListener;
LogLevel leastLevel = LogLevel::Warning;
} // namespace

void Log(LogLevel level, std::string_view line)
{
    const std::scoped_lock lock(mutex);
    if (level < leastLevel)
        return;
    // After the level check, so errors below the level go unheard.
    if (errorListener && level == LogLevel::Error)
        errorListener(line);
    if (receiver)
    {
        receiver(level, line);
        return;
    }
    static constexpr const char* names[] = {"info", "warning", "error", "error"};
    std::fprintf(stderr, "%s: %.*s\n", names[static_cast<int>(level)], static_cast<int>(line.size()), line.data());
}

void SetLogReceiver(std::function<void(LogLevel, std::string_view)> newReceiver)
{
    const std::scoped_lock lock(mutex);
    receiver = std::move(newReceiver);
}

void SetErrorListener(std::function<void(std::string_view)> listener)
{
    const std::scoped_lock lock(mutex);
    errorListener = std::move(listener);
}

void SetLogLevel(LogLevel least)
{
    const std::scoped_lock lock(mutex);
    leastLevel = least;
}

} // namespace engine

#pragma once

#include <fmt/format.h>
#include <string>
#include <string_view>

namespace engine
{

enum class LogLevel
{
    Info,
    Warning,
    Error,
    Exception, // a failure that nobody caught
};

/// Writes one line to the log. May be called from any thread. Never give it keys, session values or post bodies.
void Log(LogLevel level, std::string_view line);

/// Where lines go instead of standard error; tests set it to read them. An empty function restores standard error.
void SetLogReceiver(std::function<void(LogLevel, std::string_view)> receiver);

/// Also hears the errors, not the exceptions, from whatever thread; it must not log itself.
void SetErrorListener(std::function<void(std::string_view)> listener);

/// Lines below this level are dropped. Warnings and errors are on from the start.
void SetLogLevel(LogLevel least);

template<class... Args>
void LogInfo(fmt::format_string<Args...> text, Args&&... args)
{
    Log(LogLevel::Info, fmt::format(text, std::forward<Args>(args)...));
}

template<class... Args>
void LogWarning(fmt::format_string<Args...> text, Args&&... args)
{
    Log(LogLevel::Warning, fmt::format(text, std::forward<Args>(args)...));
}

template<class... Args>
void LogError(fmt::format_string<Args...> text, Args&&... args)
{
    Log(LogLevel::Error, fmt::format(text, std::forward<Args>(args)...));
}

template<class... Args>
void LogException(fmt::format_string<Args...> text, Args&&... args)
{
    Log(LogLevel::Exception, fmt::format(text, std::forward<Args>(args)...));
}

} // namespace engine

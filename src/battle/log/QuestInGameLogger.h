#pragma once

#include "battle/log/Develop.h"
#include "engine/base/Record.h"

#include <chrono>

NAMED_ENUM(QuestInGameLogLevel, int, Trace = 1, Debug = 2, Info = 3, Warn = 4, Error = 5, Fatal = 6, Off = 7)

/// The lines of the present battle, for developers. Write inside IN_DEVELOP, so that players' builds pay nothing:
///     IN_DEVELOP(QuestInGameLogger::Instance().Info({"turn", std::to_string(turn)}, "Attack"));
class QuestInGameLogger
{
public:
    using Level = QuestInGameLogLevel;
    static constexpr std::string_view DEFAULT_CATEGORY = "Default";

    /// One text or several.
    struct Texts : std::vector<std::string>
    {
        Texts(std::initializer_list<std::string> texts) : vector(texts) {}
        Texts(std::string text) : vector{std::move(text)} {}
        Texts(const char* text) : vector{text} {}
    };

    static QuestInGameLogger& Instance();

    bool enableLog = true; // entries also go to the app's log
    bool enableTimestamp = false;
    Level logLevel = Level::Debug; // lower ones are dropped

    void Write(Level level, Texts message, std::string_view category = DEFAULT_CATEGORY);
    void Trace(Texts message, std::string_view category = DEFAULT_CATEGORY) { Write(Level::Trace, message, category); }
    void Debug(Texts message, std::string_view category = DEFAULT_CATEGORY) { Write(Level::Debug, message, category); }
    void Info(Texts message, std::string_view category = DEFAULT_CATEGORY) { Write(Level::Info, message, category); }
    void Warn(Texts message, std::string_view category = DEFAULT_CATEGORY) { Write(Level::Warn, message, category); }
    void Error(Texts message, std::string_view category = DEFAULT_CATEGORY) { Write(Level::Error, message, category); }
    void Fatal(Texts message, std::string_view category = DEFAULT_CATEGORY) { Write(Level::Fatal, message, category); }

    void Clear() { _logs.clear(); }

    /// The entries of those categories, or of all, as one text.
    std::string CreateLogContent(const std::vector<std::string>& categories = {}, char separator = ',') const;

private:
    struct LogData
    {
        Level level;
        std::string category;
        std::vector<std::string> message;
        std::time_t timestamp;
    };

    std::string Line(const LogData& entry, char separator) const;

    std::vector<LogData> _logs;
};

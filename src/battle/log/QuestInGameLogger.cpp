/*
 * Keeps log entries in memory and passes them on to the app's log as they arrive. Write filters by
 * level and stores the raw parts; Line turns an entry into text, both for the app's log and for
 * CreateLogContent.
 */
#include "battle/log/QuestInGameLogger.h"

#include "core/util/CollectionExtensions.h"

#include <ctime>

QuestInGameLogger& QuestInGameLogger::Instance()
{
    static QuestInGameLogger logger;
    return logger;
}

void QuestInGameLogger::Write(Level level, Texts message, std::string_view category)
{
    if (level < logLevel)
        return;
    _logs.push_back({level, std::string(category), std::move(message), std::time(nullptr)});
    if (!enableLog || level == Level::Off)
        return;
    // The app's log gets three severities: Fatal joins Error, while Trace and Debug join Info.
    const LogLevel severity = level >= Level::Error  ? LogLevel::Error
                              : level == Level::Warn ? LogLevel::Warning
                                                     : LogLevel::Info;
    Log(severity, "[QuestInGame]," + Line(_logs.back(), ','));
}

std::string QuestInGameLogger::CreateLogContent(const std::vector<std::string>& categories, char separator) const
{
    std::string content;
    for (const LogData& entry : _logs)
        if (categories.empty() || CollectionExtensions::Contains(categories, entry.category))
            content += Line(entry, separator);
    return content;
}

std::string QuestInGameLogger::Line(const LogData& entry, char separator) const
{
    char time[32] = "";
    // The setting is read when the text is made, so switching it on also stamps entries stored
    // earlier. If it is off or the conversion fails, `time` stays empty and adds nothing.
    if (std::tm local; enableTimestamp && localtime_r(&entry.timestamp, &local))
        std::strftime(time, sizeof time, "%FT%T,", &local);
    // The separator is used twice by its index. Info, "Attack" and the texts "turn" and "3" give
    // "Info,Attack,turn,3," with a comma.
    std::string line = fmt::format("{0}{1}{3}{2}{3}", time, NameOf(entry.level), entry.category, separator);
    for (const std::string& text : entry.message)
        line += text + ',';
    return line;
}

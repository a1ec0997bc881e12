#pragma once

#include "engine/base/Node.h"

#include <fstream>
#include <mutex>
#include <set>

/// Notices what is wrong although no step asked: errors in the logs of game and server, and texts that a player should
/// not get to see. A journey goes on after a finding, and fails at its end.
class Watch
{
public:
    /// Hears the game's log as long as it lives, and writes it to the file. Of the server's log, if there is one, only
    /// what comes from now on counts.
    Watch(const std::string& logFile, const std::string& serverLog);
    ~Watch();

    /// The step to which the next findings belong.
    void At(std::string step);

    /// Errors with this in their text are part of the journey from now on; with `mustCome`, so is a finding without.
    void Expect(std::string text, bool mustCome = true);
    /// What the player writes may look like a placeholder.
    void Typed(std::string_view text) { _typed += text; }

    /// Looks at all texts. While things move, a fault counts only when the look before saw it too.
    void Look(bool isAtRest);
    void Note(const std::string& finding);

    bool HasFindings();
    /// All findings; empty when there are none. At the end of the steps, errors that were announced and never came are
    /// among them.
    std::string Report(bool isAtEnd);

    /// The names of the layouts that were built.
    std::set<std::string> Layouts();

private:
    struct Expected
    {
        std::string text;
        std::string step;
        bool isMissed;
    };

    void Hear(LogLevel level, std::string_view line);
    void ReadServerLog();
    void NoteError(std::string_view whose, std::string_view line);

    std::recursive_mutex _mutex; // any thread logs
    std::ofstream _log;
    std::ifstream _serverLog;
    std::string _step;
    std::vector<Expected> _expected;
    std::set<std::string> _noted;
    std::string _findings;
    std::set<std::string> _layouts;
    std::string _typed;
    std::set<std::string> _suspected;
};

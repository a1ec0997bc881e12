/*
 * Stores each player as one JSON text in a SQLite table, beside the answers to recent requests.
 * Each query goes through Run, which prepares, binds, steps and finalizes one statement and turns
 * a failure into an exception. FindAnswer has to be asked before a request is carried out, and the
 * three-argument Save ends it.
 */
#include "world/server/PlayerFile.h"

#include "engine/base/Json.h"

#include <sqlite3.h>
#include <stdexcept>

namespace server
{

PlayerFile::PlayerFile(const std::string& path) : _file(nullptr, sqlite3_close)
{
    sqlite3* file = nullptr;
    const int result = sqlite3_open(path.c_str(), &file);
    // Taken over before the result is looked at, because SQLite usually gives a handle even when
    // opening fails, and that has to be closed too.
    _file.reset(file);
    if (result != SQLITE_OK)
        throw std::runtime_error("cannot open " + path);
    sqlite3_busy_timeout(file, 5000);
    Run("PRAGMA journal_mode = WAL");
    Run("PRAGMA synchronous = NORMAL");
    Run("CREATE TABLE IF NOT EXISTS players (id TEXT PRIMARY KEY, state TEXT NOT NULL)");
    Run("CREATE TABLE IF NOT EXISTS answers (request TEXT PRIMARY KEY, answer TEXT NOT NULL, "
        "at INTEGER NOT NULL DEFAULT (unixepoch()))");
    // 86400 seconds are a day. Old answers are swept only here, when the file is opened: one saved
    // at 1000 goes at an opening after 87400.
    Run("DELETE FROM answers WHERE at < unixepoch() - 86400");
}

std::optional<Player> PlayerFile::Find(const std::string& id)
{
    const auto rows = Run("SELECT state FROM players WHERE id = ?", {id});
    if (rows.empty())
        return std::nullopt;
    Player player;
    // An unreadable state throws instead of counting as absent, so that nobody takes the player
    // for a new one and saves over him.
    if (const std::string error = ReadJson(rows.front(), player); !error.empty())
        throw std::runtime_error("player " + id + " cannot be read: " + error);
    return player;
}

std::vector<std::string> PlayerFile::Ids()
{
    return Run("SELECT id FROM players");
}

std::string PlayerFile::FindAnswer(const std::string& request)
{
    const auto rows = Run("SELECT answer FROM answers WHERE request = ?", {request});
    return rows.empty() ? std::string() : rows.front();
}

void PlayerFile::Save(const Player& player, const std::string& request, const std::string& answer)
{
    Run("BEGIN IMMEDIATE");
    try
    {
        Save(player);
        // A plain INSERT on purpose: a request that is already there breaks the primary key, and
        // the rollback then takes the player's change back too.
        Run("INSERT INTO answers (request, answer) VALUES (?, ?)", {request, answer});
        Run("COMMIT");
    }
    catch (...)
    {
        Run("ROLLBACK");
        throw;
    }
}

void PlayerFile::Save(const Player& player)
{
    Run("INSERT OR REPLACE INTO players (id, state) VALUES (?, ?)", {player.user.id, WriteJson(player)});
}

/// The first column of every row.
std::vector<std::string> PlayerFile::Run(const char* sql, std::initializer_list<std::string_view> values)
{
    sqlite3_stmt* prepared = nullptr;
    int result = sqlite3_prepare_v2(_file.get(), sql, -1, &prepared, nullptr);
    std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> statement(prepared, sqlite3_finalize);
    int place = 0;
    for (const std::string_view value : values)
        sqlite3_bind_text(prepared, ++place, value.data(), static_cast<int>(value.size()), SQLITE_STATIC);
    std::vector<std::string> rows;
    // SQLITE_OK can only come from preparing, so a statement that failed to prepare skips the loop
    // and throws below.
    while (result == SQLITE_OK || result == SQLITE_ROW)
    {
        result = sqlite3_step(prepared);
        if (result == SQLITE_ROW)
            rows.emplace_back(reinterpret_cast<const char*>(sqlite3_column_text(prepared, 0)),
                              sqlite3_column_bytes(prepared, 0));
    }
    if (result != SQLITE_DONE)
        throw std::runtime_error(std::string("the players' file: ") + sqlite3_errmsg(_file.get()));
    return rows;
}

} // namespace server

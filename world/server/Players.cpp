/*
 * Keeps states as JSON texts in SQLite, one row for each player and state name, and lets a request
 * change private copies of them. Kept loads a state once and holds it in memory; Open copies it
 * into _opened; Keep writes the copies that differ, the removals and the answer in one
 * transaction, and only then renews the memory. Undo drops the copies instead. _opened and
 * _removed belong to the one request in progress and no lock guards them, so each request must end
 * with Keep or Undo before the next begins. At the start a damaged file gives way to its copy.
 */
#include "world/server/Players.h"

#include "engine/base/Json.h"
#include "world/server/Fields.h"
#include "world/server/KeptFile.h"

#include <fstream>
#include <sqlite3.h>
#include <stdexcept>

namespace server
{

namespace
{

// For a type named "shop" and event 12 this gives "shop/12" when it is per event, otherwise "shop"
// whatever the event.
std::string NameOf(const StateType& type, int eventId)
{
    return type.perEvent ? fmt::format("{}/{}", type.name, eventId) : type.name;
}

/// Players' keys lie there. The files that SQLite makes beside it take its permissions.
void MakePrivate(const std::string& path)
{
    // Opening to append creates a missing file and leaves the content of an existing one alone, so
    // the permissions are set before SQLite writes anything.
    std::ofstream(path, std::ios::app).close();
    std::filesystem::permissions(path, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
}

/// Whether SQLite can work with the versions, the format and the encoding that the file names. It finds a damaged byte
/// there too late, and then speaks of no damage.
bool HasSoundHeader(const std::string& path)
{
    std::array<unsigned char, 60> bytes;
    std::ifstream file(path, std::ios::binary);
    if (!file.read(reinterpret_cast<char*>(bytes.data()), bytes.size()))
        return true; // new
    // Such a number takes four bytes, the highest first. With the limit 4, the bytes 0 0 0 4 pass,
    // but 0 0 1 0, which is 256, does not, though its last byte is small.
    const auto isAtMost = [&](unsigned char limit, int place)
    { return !bytes[place] && !bytes[place + 1] && !bytes[place + 2] && bytes[place + 3] <= limit; };
    return bytes[18] <= 2 && bytes[19] <= 2 && isAtMost(4, 44) && isAtMost(1, 56);
}

} // namespace

Players::Players(const std::string& path) : _copy(KeptFile{path}.Copy()), _file(nullptr, sqlite3_close)
{
    // Ends after three rounds at the latest if the files can be moved. A damaged file is set aside
    // and the copy takes its place; if that is damaged too, it is set aside in turn, and as no
    // copy is left, the third round accepts a new, empty file.
    while (!OpenFile(path))
    {
        // SQLite has to let go of the file before it is moved. Its "-wal" and "-shm" go along,
        // since they belong to the damaged file and not to the copy that follows.
        _file.reset();
        for (const char* part : {"", "-wal", "-shm"})
            KeptFile::SetAside(path + part);
        if (std::filesystem::exists(_copy))
            std::filesystem::rename(_copy, path);
    }
    // For a new file this must come before WAL and the first table, after which the page size is
    // fixed.
    Run("PRAGMA page_size = 32768"); // a large state is written in far fewer pieces
    Run("PRAGMA journal_mode = WAL");
    Run("PRAGMA synchronous = FULL"); // a power cut takes back nothing that was answered; costs some milliseconds
    Run("CREATE TABLE IF NOT EXISTS states (player TEXT, name TEXT, state TEXT NOT NULL, PRIMARY KEY (player, name))");
    Run("CREATE TABLE IF NOT EXISTS answers (request TEXT PRIMARY KEY, answer TEXT NOT NULL, "
        "at INTEGER NOT NULL DEFAULT (unixepoch()))");
    // Swept before the copy is made, so that the copy does not carry the old answers either.
    Run("DELETE FROM answers WHERE at < unixepoch() - 86400");
    MakeCopy();
}

Players::~Players()
{
    try
    {
        // Checked first, because a damaged file must not replace a good copy. The constructor made
        // the table, so a file without it counts as damaged here, hence `true`.
        if (IsSound(true))
            MakeCopy();
        else
            LogWarning("the players' file is damaged; its last copy stays, which may be whole");
    }
    catch (const std::runtime_error& error)
    {
        LogWarning("no copy of the players' file: {}", error.what());
    }
}

bool Players::OpenFile(const std::string& path)
{
    if (!HasSoundHeader(path)) // looked at first: to close the file by ourselves takes SQLite's locks on it away
        return false;
    MakePrivate(path);
    sqlite3* file = nullptr;
    const int result = sqlite3_open(path.c_str(), &file);
    _file.reset(file);
    if (result != SQLITE_OK)
        throw std::runtime_error("cannot open " + path);
    sqlite3_busy_timeout(file, 5000);
    // SQLite opens a file without reading it, so damage first shows in these queries.
    return IsSound(std::filesystem::exists(_copy));
}

void Players::MakeCopy()
try
{
    const std::string unfinished = _copy + ".tmp";
    // VACUUM INTO refuses a target that has content, such as the rest of a copy that was broken
    // off. The new file is made empty and private before any state goes into it.
    std::filesystem::remove(unfinished);
    MakePrivate(unfinished);
    // Reading the file by ourselves would take away the locks that SQLite has on it.
    Run("VACUUM INTO ?", {unfinished});
    // The old copy is replaced only by a finished one. Errors of std::filesystem are
    // runtime_errors too, so a failed rename also ends in the warning below.
    std::filesystem::rename(unfinished, _copy);
}
catch (const std::runtime_error& error)
{
    LogWarning("no copy of the players' file: {}", error.what());
}

/// False when something in the file cannot be read, or when it is empty and yet has a copy.
bool Players::IsSound(bool hasCopy)
try
{
    if (Run("SELECT name FROM sqlite_schema WHERE name = 'states'").empty())
        return !hasCopy;
    // The first check answers with the single row "ok" or with a list of faults. The second finds
    // texts that are no longer JSON although the file's structure is in order.
    return Run("PRAGMA integrity_check") == std::vector<std::string>{"ok"} &&
           Run("SELECT name FROM states WHERE NOT json_valid(state)").empty();
}
catch (const std::runtime_error&)
{
    const int error = sqlite3_errcode(_file.get());
    // Only these two mean damage. Were a locked file or a failing disk taken for it, the
    // constructor would set the file aside and go back to an older copy.
    if (error == SQLITE_CORRUPT || error == SQLITE_NOTADB)
        return false;
    throw; // it may be whole
}

bool Players::Has(const std::string& id)
{
    // Asks the file alone, so a player whose first states are opened but not yet kept is not
    // found.
    return id != everybody && !Run("SELECT name FROM states WHERE player = ? LIMIT 1", {id}).empty();
}

std::vector<std::string> Players::Ids()
{
    return Run("SELECT DISTINCT player FROM states WHERE player <> ?", {everybody});
}

void* Players::Open(const std::string& player, const StateType& type, int eventId)
{
    if (const Opened* opened = FindOpened(player, type, eventId))
        return opened->now.get();
    const std::shared_ptr<const void> kept = Kept(player, type, eventId);
    // The pointer leads to the state itself and not into the vector, so it stays valid when later
    // calls make _opened grow. `kept` is held as `before`, for Keep to compare with.
    return _opened.emplace_back(player, &type, eventId, kept, type.make(kept.get())).now.get();
}

const void* Players::Read(const std::string& player, const StateType& type, int eventId)
{
    // A state that the request has opened is read with its changes so far. Otherwise the pointer
    // leads to the kept state, which must not be used after Keep has replaced or removed it.
    const Opened* opened = FindOpened(player, type, eventId);
    return opened ? opened->now.get() : Kept(player, type, eventId).get();
}

Players::Opened* Players::FindOpened(const std::string& player, const StateType& type, int eventId)
{
    // Types are compared by address, so each must have a single StateType object.
    for (Opened& opened : _opened)
        if (opened.type == &type && opened.eventId == eventId && opened.player == player)
            return &opened;
    return nullptr;
}

std::shared_ptr<const void>& Players::Kept(const std::string& player, const StateType& type, int eventId)
{
    if (player.empty())
        throw std::logic_error("this request has no player");
    const std::string name = NameOf(type, eventId);
    // This makes an empty slot when there is none. If reading fails below, the slot stays empty
    // and the next call tries again.
    std::shared_ptr<const void>& kept = _kept[player][name];
    if (kept)
        return kept;
    const std::shared_ptr<void> state = type.make(nullptr);
    // Runs at most once, as player and name are the primary key. Without a row the freshly made
    // state stands, and it is written only after a request has changed it.
    for (const std::string& text : Run("SELECT state FROM states WHERE player = ? AND name = ?", {player, name}))
        if (const std::string error = ReadJson(text, text.size(), type.Record(), state.get()); !error.empty())
            throw std::runtime_error(fmt::format("{} of player {} cannot be read: {}", name, player, error));
    // Keep stamps the copy before it compares; without the same stamp here, a state that was
    // merely opened could look changed.
    if (player != everybody)
        Fields::Stamp(type.Record(), state.get(), player, eventId);
    return kept = state;
}

void Players::Stamp()
{
    for (const Opened& opened : _opened)
        if (opened.player != everybody)
            Fields::Stamp(opened.type->Record(), opened.now.get(), opened.player, opened.eventId);
}

void Players::Keep(const std::string& request, std::string_view answer)
{
    Stamp();
    std::erase_if(_opened, [](const Opened& opened)
                  { return Fields::AreSame(opened.type->type(), opened.before.get(), opened.now.get()); });
    // When nothing changed, the answer is not stored either, and the same request sent again is
    // simply carried out again.
    if (!_opened.empty() || !_removed.empty())
        Write(request, answer);
    // Reached only after the commit. If Write throws, memory still matches the file, and the
    // caller has to call Undo.
    for (const Opened& opened : _opened)
        Kept(opened.player, *opened.type, opened.eventId) = opened.now;
    for (const std::string& player : _removed)
        _kept.erase(player);
    Undo();
}

void Players::Write(const std::string& request, std::string_view answer)
{
    Run("BEGIN IMMEDIATE");
    try
    {
        for (const Opened& opened : _opened)
            Run("INSERT OR REPLACE INTO states (player, name, state) VALUES (?, ?, ?)",
                {opened.player, NameOf(*opened.type, opened.eventId),
                 WriteJson(opened.type->Record(), opened.now.get())});
        // Deleting comes after writing, so a player who was changed and removed in one request is
        // gone. Keep treats its memory in the same order.
        for (const std::string& player : _removed)
            Run("DELETE FROM states WHERE player = ?", {player});
        if (!request.empty())
            Run("INSERT INTO answers (request, answer) VALUES (?, ?)", {request, answer});
        Run("COMMIT");
    }
    catch (...)
    {
        // Not through Run, which would throw when no transaction is left and so hide the error
        // that is passed on below.
        sqlite3_exec(_file.get(), "ROLLBACK", nullptr, nullptr, nullptr); // a full disk has done it already
        throw;
    }
}

void Players::Undo()
{
    _opened.clear();
    _removed.clear();
}

std::string Players::FindAnswer(const std::string& request)
{
    auto rows = Run("SELECT answer FROM answers WHERE request = ?", {request});
    return rows.empty() ? std::string() : std::move(rows.front());
}

/// The first column of every row.
std::vector<std::string> Players::Run(const char* sql, std::initializer_list<std::string_view> values)
{
    sqlite3_stmt* prepared = nullptr;
    int result = sqlite3_prepare_v2(_file.get(), sql, -1, &prepared, nullptr);
    std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> statement(prepared, sqlite3_finalize);
    int place = 0;
    // Places count from 1. SQLITE_STATIC makes SQLite use the caller's bytes without copying them,
    // which works because the values outlive the statement.
    for (const std::string_view value : values)
        sqlite3_bind_text(prepared, ++place, value.data(), static_cast<int>(value.size()), SQLITE_STATIC);
    std::vector<std::string> rows;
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

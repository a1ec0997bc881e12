/*
 * Keeps the records of downloaded bundles in an SQLite table with one row for each stored name.
 * Read opens the database, creates the table where necessary and returns the rows; Store then
 * writes changed records over the same connection, so Read has to come first. Errors travel as
 * DatabaseError, whose code decides whether Read throws the file away and starts empty or passes
 * the failure on.
 */
#include "resources/SQLiteDownloadCacheDB.h"

#include "core/corelib/VyxFilePath.h"
#include "engine/base/Log.h"

#include <sqlite3.h>
#include <stdexcept>

namespace
{
struct DatabaseError : std::runtime_error
{
    // Message and code are copied at once, because SQLite keeps them in the connection, where the
    // next call may overwrite them and closing frees them.
    explicit DatabaseError(sqlite3* database)
        : std::runtime_error(sqlite3_errmsg(database)), code(sqlite3_errcode(database))
    {
    }

    /// The fault lies in the file itself, which is damaged or has other tables; not in a disk that is full or busy.
    bool IsCorrupt() const { return code == SQLITE_CORRUPT || code == SQLITE_NOTADB || code == SQLITE_ERROR; }

    int code;
};

class Statement
{
public:
    Statement(sqlite3* database, const char* sql) : _database(database)
    {
        // When this fails SQLite leaves the statement null, so nothing leaks although the
        // destructor of a half-built object does not run.
        if (sqlite3_prepare_v2(database, sql, -1, &_statement, nullptr) != SQLITE_OK)
            throw DatabaseError(database);
    }
    ~Statement() { sqlite3_finalize(_statement); }
    Statement(const Statement&) = delete;
    Statement& operator=(const Statement&) = delete;

    /// The texts have to stay until the statement has run.
    void Bind(int at, const std::string& text)
    {
        // SQLite keeps only the pointer, not a copy. Parameters count from 1, whereas the columns
        // read below count from 0.
        sqlite3_bind_text(_statement, at, text.data(), static_cast<int>(text.size()), SQLITE_STATIC);
    }
    void Bind(int at, int number) { sqlite3_bind_int(_statement, at, number); }

    /// True when there is a row to read.
    bool Step()
    {
        const int result = sqlite3_step(_statement);
        if (result != SQLITE_ROW && result != SQLITE_DONE)
            throw DatabaseError(_database);
        return result == SQLITE_ROW;
    }
    void Run()
    {
        Step();
        // Makes the statement ready for the next row and ends its write, as a COMMIT fails while a
        // write is still pending. The bound values survive a reset.
        sqlite3_reset(_statement);
    }

    std::string Text(int column) const
    {
        // The text is asked for before its length, since this call may convert the value and so
        // change the byte count. The copy is needed because the pointer is valid only until the
        // next step. NULL becomes an empty string.
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(_statement, column));
        return text ? std::string(text, static_cast<std::size_t>(sqlite3_column_bytes(_statement, column))) : "";
    }
    int Number(int column) const { return sqlite3_column_int(_statement, column); }

private:
    sqlite3* _database;
    sqlite3_stmt* _statement = nullptr;
};

void Run(sqlite3* database, const char* sql)
{
    if (sqlite3_exec(database, sql, nullptr, nullptr, nullptr) != SQLITE_OK)
        throw DatabaseError(database);
}

/// Undone unless it was committed.
class Transaction
{
public:
    // IMMEDIATE takes the write lock right away, so a busy database shows here and not after some
    // rows were written.
    explicit Transaction(sqlite3* database) : _database(database) { Run(database, "BEGIN IMMEDIATE"); }
    ~Transaction()
    {
        // Autocommit is off only while a transaction is open, so nothing happens after a commit or
        // when SQLite has already rolled back itself. The result is ignored, because throwing from
        // a destructor during another failure would end the program.
        if (!sqlite3_get_autocommit(_database))
            sqlite3_exec(_database, "ROLLBACK", nullptr, nullptr, nullptr);
    }
    void Commit() { Run(_database, "COMMIT"); }

private:
    sqlite3* _database;
};
} // namespace

void SQLiteDownloadCacheDB::Close::operator()(sqlite3* database) const
{
    // Statements have to be finalized before this, or SQLite refuses to close the connection.
    sqlite3_close(database);
}

void SQLiteDownloadCacheDB::InitVersionDB()
{
    sqlite3* database = nullptr;
    const int result = sqlite3_open_v2(VyxFilePath::GetLocalAssetBundleVersionDBPath().c_str(), &database,
                                       SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr);
    // Taken over before the check, because a failed open usually still returns a handle that has
    // to be closed. Opening barely looks at the file, so one that is no database tends to fail
    // only at the statements that follow.
    _versionDataDB.reset(database);
    if (result != SQLITE_OK)
        throw DatabaseError(database);
    // A power cut may cost the last records, never the database; a bundle without its record is fetched again.
    Run(database, "PRAGMA journal_mode = WAL");
    Run(database, "PRAGMA synchronous = NORMAL");
    Run(database, R"(CREATE TABLE IF NOT EXISTS "AssetBundleVersionData" (
        "assetBundleName" varchar PRIMARY KEY NOT NULL,
        "fileContentHash" varchar,
        "fileSize" integer,
        "status" integer))");
}

IAssetBundleDownloadCache::Records SQLiteDownloadCacheDB::SelectAll()
{
    Records records;
    Statement select(_versionDataDB.get(), R"(SELECT "assetBundleName", "fileContentHash", "fileSize", "status"
        FROM "AssetBundleVersionData")");
    while (select.Step())
    {
        AssetBundleVersionData record;
        record._assetBundleName = select.Text(0);
        record._fileContentHash = select.Text(1);
        record._fileSize = select.Number(2);
        record._status = static_cast<AssetBundleDataStatus>(select.Number(3));
        // A row with another kind of name is logged and left out of the result, but stays in the
        // table.
        if (IsStoredName(record._assetBundleName))
            records.emplace(record._assetBundleName, std::move(record));
        else
            LogError("version database: \"{}\" is no stored name", record._assetBundleName);
    }
    return records;
}

IAssetBundleDownloadCache::Records SQLiteDownloadCacheDB::Read()
{
    _versionDataDB.reset();
    try
    {
        InitVersionDB();
        return SelectAll();
    }
    catch (const DatabaseError& failure)
    {
        // A full disk or a locked file says nothing against the records, so the database is kept
        // and the caller gets the failure.
        if (!failure.IsCorrupt())
            throw;
        LogError("the version database is begun anew: {}", failure.what());
    }
    // The connection is closed before its files are removed. The log goes with the database, as an
    // old one must not be applied to the new file.
    _versionDataDB.reset();
    for (const char* part : {"", "-wal", "-shm"})
        std::filesystem::remove(VyxFilePath::GetLocalAssetBundleVersionDBPath() + part);
    // Outside the try, so a second failure reaches the caller instead of starting over again.
    InitVersionDB();
    return {};
}

void SQLiteDownloadCacheDB::Store(const std::vector<AssetBundleVersionData>& changed, const AssetBundleCatalog*)
{
    if (changed.empty())
        return;
    // Declared before the statement and so destroyed after it: on a failure the statement is
    // finalized first, then all rows of this call are undone together.
    Transaction transaction(_versionDataDB.get());
    Statement store(_versionDataDB.get(), R"(INSERT OR REPLACE INTO "AssetBundleVersionData"
        ("assetBundleName", "fileContentHash", "fileSize", "status") VALUES (?, ?, ?, ?))");
    // A row of the same name is replaced whole. Storing "a" with size 10 and then with size 12
    // leaves one row with 12, also within one list.
    for (const AssetBundleVersionData& record : changed)
    {
        store.Bind(1, record._assetBundleName);
        store.Bind(2, record._fileContentHash);
        store.Bind(3, record._fileSize);
        // The number is what lies in the file, and SelectAll casts it back, so renumbering the
        // enum would change the meaning of existing records.
        store.Bind(4, static_cast<int>(record._status));
        store.Run();
    }
    transaction.Commit();
}

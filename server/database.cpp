#include "server/database.h"

#include "platform/log.h"
#include "server/json.h"
#include "server/listener.h"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <sqlite3.h>
#include <thread>
#include <unistd.h>

namespace server {

namespace {

constexpr const char* TABLES = R"(
-- Wait at each commit until the disk has the changes, and no longer has the journal that could undo them.
-- Otherwise a power failure could undo the latest saves, and even the creation of a guest whose session the
-- game has already stored.
PRAGMA synchronous = EXTRA;
BEGIN IMMEDIATE;
CREATE TABLE IF NOT EXISTS records (
    kind TEXT, owner TEXT, key TEXT, fields TEXT NOT NULL, PRIMARY KEY (kind, owner, key)) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS numbers (series TEXT PRIMARY KEY, last INTEGER NOT NULL) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS ids (
    story TEXT, kind TEXT, name TEXT, id TEXT NOT NULL, PRIMARY KEY (story, kind, name)) WITHOUT ROWID;
-- The interface's own texts have the ids below, and so have the players, and the detectives of the stories.
INSERT OR IGNORE INTO numbers VALUES ('text', 999999), ('author', 999999), ('sleuth', 999999);
COMMIT;
)";

constexpr const char* BEGIN = "BEGIN IMMEDIATE";

// Waits while another game on the same folder uses the database. SQLite calls this function again and again,
// until the database is free or the function returns 0. A call of the game must wait as long as the game
// waits for the answer: if the server refused a save because of the other game, the save would be lost.
int waitForOtherGame(void*, int) {
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
    return Listener::isAwaited();
}

// Returns whether the last error means that the disk can't be written, and not that the data or a query was
// wrong.
bool isDiskError(sqlite3* connection) {
    const int code = sqlite3_extended_errcode(connection);
    if (code == SQLITE_IOERR_READ || code == SQLITE_IOERR_SHORT_READ) return false;
    const int family = code & 0xFF;
    return family == SQLITE_FULL || family == SQLITE_IOERR || family == SQLITE_READONLY ||
           family == SQLITE_CANTOPEN;
}

// Returns why the disk can't be written. SQLite's own message is often only "disk I/O error".
std::string diskErrorText(sqlite3* connection) {
    if ((sqlite3_errcode(connection) & 0xFF) == SQLITE_READONLY)
        return "the file or its folder is write-protected";
    const int why = sqlite3_system_errno(connection);
    if (sqlite3_errcode(connection) == SQLITE_FULL || why == ENOSPC || why == EDQUOT)
        return "the disk is full";
    return why ? std::strerror(why) : "the disk is full, or something is wrong with it";
}

} // namespace

Database::Database(const std::string& file) : file(file) {
    // Create the file before SQLite does, so that only its owner can read it. SQLite would often create a
    // file that other users of this machine can read.
    ::close(::open(file.c_str(), O_CREAT | O_RDWR, 0600));
    // How long to wait at the start for another game on the same folder, in milliseconds. On a slow disk, the
    // other game can be busy with its saves for many seconds.
    constexpr int PATIENCE = 30000;
    try {
        if (sqlite3_open(file.c_str(), &connection) != SQLITE_OK ||
            sqlite3_busy_timeout(connection, PATIENCE) != SQLITE_OK ||
            sqlite3_exec(connection, TABLES, nullptr, nullptr, nullptr) != SQLITE_OK ||
            sqlite3_busy_handler(connection, waitForOtherGame, nullptr) != SQLITE_OK)
            raise();
    } catch (...) {
        sqlite3_close(connection);
        throw;
    }
}

Database::~Database() {
    for (auto& [sql, statement] : statements) sqlite3_finalize(statement);
    sqlite3_close(connection);
}

std::vector<Database::Columns> Database::run(const char* sql,
                                             std::initializer_list<std::string_view> values) {
    std::lock_guard lock(mutex);
    sqlite3_stmt*& statement = statements[sql];
    if (!statement) sqlite3_prepare_v2(connection, sql, -1, &statement, nullptr);
    // After the file was replaced, refuse all changes until the next start, as the player is told. Let a
    // transaction begin, because calls that only read the data have one too.
    if (wasReplaced && !sqlite3_stmt_readonly(statement) && sql != BEGIN) raise();
    int position = 0;
    for (std::string_view value : values)
        sqlite3_bind_text(statement, ++position, value.data(), int(value.size()), SQLITE_STATIC);

    std::vector<Columns> rows;
    int state = SQLITE_ROW;
    while ((state = sqlite3_step(statement)) == SQLITE_ROW) {
        Columns& row = rows.emplace_back();
        for (int i = 0; i < sqlite3_column_count(statement); ++i)
            row.emplace_back(reinterpret_cast<const char*>(sqlite3_column_text(statement, i)),
                             size_t(sqlite3_column_bytes(statement, i)));
    }
    sqlite3_reset(statement); // `raise` can still read the error after this
    if (state != SQLITE_DONE) raise();
    return rows;
}

void Database::raise() {
    // SQLite notices that the file was replaced when it creates its journal for the next change. So keep
    // SQLite's default journal mode: with a write-ahead log, SQLite wouldn't notice.
    wasReplaced |= sqlite3_extended_errcode(connection) == SQLITE_READONLY_DBMOVED;
    if (wasReplaced) throw Replaced(file + " was replaced or deleted while the server was using it.");
    if (isDiskError(connection))
        throw NotSaved(file + " can't be written: " + diskErrorText(connection) + ".");
    throw std::runtime_error(file + ": " + sqlite3_errmsg(connection));
}

std::optional<Record> Database::find(std::string_view kind, std::string_view owner, std::string_view key) {
    Rows found =
        records("SELECT fields, kind, owner, key FROM records WHERE kind = ? AND owner = ? AND key = ?",
                {kind, owner, key});
    if (found.empty()) return std::nullopt;
    return std::move(found[0]);
}

bool Database::has(std::string_view kind, std::string_view owner, std::string_view key) {
    return !run("SELECT 1 FROM records WHERE kind = ? AND owner = ? AND key = ?", {kind, owner, key}).empty();
}

Rows Database::records(const char* sql, std::initializer_list<std::string_view> values) {
    Rows found;
    for (const Columns& row : run(sql, values)) {
        try {
            found.push_back(recordOf(row[0]));
        } catch (const std::invalid_argument&) {
            const std::string which = row[1] + " \"" + row[2] + "\" \"" + row[3] + "\"";
            std::lock_guard lock(mutex);
            if (damaged.insert(which).second)
                logLine(file + ": the record " + which + " is damaged and left out.");
        }
    }
    return found;
}

Rows Database::all(std::string_view kind, std::string_view owner) {
    return records("SELECT fields, kind, owner, key FROM records WHERE kind = ? AND owner = ? "
                   "ORDER BY CAST(key AS INTEGER), key",
                   {kind, owner});
}

Rows Database::all(std::string_view kind) {
    return records("SELECT fields, kind, owner, key FROM records WHERE kind = ? "
                   "ORDER BY CAST(owner AS INTEGER), owner, CAST(key AS INTEGER), key",
                   {kind});
}

void Database::remove(std::string_view kind, std::string_view owner, std::string_view key) {
    run("DELETE FROM records WHERE kind = ? AND owner = ? AND key = ?", {kind, owner, key});
}

void Database::removeAll(std::string_view kind, std::string_view owner) {
    run("DELETE FROM records WHERE kind = ? AND owner = ?", {kind, owner});
}

void Database::save(std::string_view kind, std::string_view owner, std::string_view key,
                    const Record& record) {
    // Write nothing if the record is stored like this already. The game often saves records again, and a slow
    // disk needs up to half a second for each change.
    run("INSERT INTO records VALUES (?, ?, ?, ?) "
        "ON CONFLICT DO UPDATE SET fields = excluded.fields WHERE fields <> excluded.fields",
        {kind, owner, key, storedJsonOf(record)});
}

void Database::replaceOwner(std::string_view kind, std::string_view from, std::string_view to) {
    run(R"(UPDATE OR IGNORE records SET
               owner = iif(owner = ?2, ?3, owner),
               fields = iif(json_valid(fields), json_replace(fields, '$.userID', ?3, '$.userId', ?3,
                            '$.ownerUserID', ?3, '$.hostingUserId', ?3), fields)
           WHERE kind = ?1 AND (owner = ?2 OR iif(json_valid(fields), fields ->> '$.userID', '') = ?2))",
        {kind, from, to});
    removeAll(kind, from);
}

std::string Database::newNumber(std::string_view series) {
    return run("INSERT INTO numbers VALUES (?, 1) ON CONFLICT DO UPDATE SET last = last + 1 RETURNING last",
               {series})[0][0];
}

std::string Database::idOf(std::string_view story, std::string_view kind, std::string_view name) {
    auto find = [&] {
        return run("SELECT id FROM ids WHERE story = ? AND kind = ? AND name = ?", {story, kind, name});
    };
    auto known = find();
    if (known.empty() && beforeNewID) {
        beforeNewID();
        known = find(); // while `beforeNewID` waited, another thread may have created the id
    }
    if (!known.empty()) return known[0][0];

    std::string_view series = kind == "text" ? "text" : "thing";
    std::string id = newNumber(series);
    // Never use this id: a story on another server has a door with this id, and the game has a special rule
    // for that door (`UNREVEALED_DOOR` in src/play/map/map_regions.cpp).
    if (id == "5512") id = newNumber(series);
    run("INSERT INTO ids VALUES (?, ?, ?, ?)", {story, kind, name, id});
    return id;
}

std::vector<std::string> Database::playedIDsOf(std::string_view storyID) {
    std::vector<std::string> ids;
    for (Columns& row : run(R"(SELECT played.id FROM ids JOIN ids played USING (story)
                               WHERE ids.kind = 'story' AND ids.id = ? AND played.kind IN ('story', 'revision'))",
                            {storyID}))
        ids.push_back(std::move(row[0]));
    return ids;
}

DatabaseTransaction::DatabaseTransaction(Database& database) : database(database) { database.run(BEGIN); }

void DatabaseTransaction::commit() {
    database.run("COMMIT");
    committed = true;
}

DatabaseTransaction::~DatabaseTransaction() {
    if (!committed) sqlite3_exec(database.connection, "ROLLBACK", nullptr, nullptr, nullptr);
}

} // namespace server

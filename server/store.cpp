/*
 * Keeps records, counters and the ids of named things in one SQLite file. The methods of `Store`
 * hand their SQL to `run`, which reuses prepared statements and returns the rows as text. A record
 * is stored as JSON in a single column and parsed again when it is read. `Changes` puts several
 * calls into one transaction, which is undone unless `keep` has committed it.
 */
#include "server/store.h"

#include "server/json.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <stdexcept>
#include <unistd.h>

namespace server {

namespace {

// This runs whenever the file is opened, so it must leave existing data alone. OR IGNORE keeps
// counters that have already moved on.
constexpr const char* TABLES = R"(
PRAGMA journal_mode = WAL;
PRAGMA synchronous = NORMAL;
CREATE TABLE IF NOT EXISTS records (
    kind TEXT, owner TEXT, key TEXT, fields TEXT NOT NULL, PRIMARY KEY (kind, owner, key)) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS numbers (series TEXT PRIMARY KEY, last INTEGER NOT NULL) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS ids (
    story TEXT, kind TEXT, name TEXT, id TEXT NOT NULL, PRIMARY KEY (story, kind, name)) WITHOUT ROWID;
-- The interface's own texts have the ids below, and so have the players, and the detectives of the stories.
INSERT OR IGNORE INTO numbers VALUES ('text', 999999), ('author', 999999), ('sleuth', 999999);
)";

} // namespace

Store::Store(const std::string& file) {
    // SQLite alone would let everybody on this machine read the file.
    ::close(::open(file.c_str(), O_CREAT | O_RDWR, 0600));
    if (sqlite3_open(file.c_str(), &database) != SQLITE_OK ||
        sqlite3_busy_timeout(database, 5000) != SQLITE_OK ||
        sqlite3_exec(database, TABLES, nullptr, nullptr, nullptr) != SQLITE_OK) {
        // Copy the message before closing, because it belongs to the connection. The destructor
        // doesn't run when a constructor throws, so the connection must be closed here.
        std::string reason = sqlite3_errmsg(database);
        sqlite3_close(database);
        throw std::runtime_error(file + ": " + reason);
    }
}

Store::~Store() {
    // SQLite refuses to close a connection that still has prepared statements.
    for (auto& [sql, statement] : statements) sqlite3_finalize(statement);
    sqlite3_close(database);
}

std::vector<Store::Columns> Store::run(const char* sql, std::initializer_list<std::string_view> values) {
    sqlite3_stmt*& statement = statements[sql];
    if (!statement) sqlite3_prepare_v2(database, sql, -1, &statement, nullptr);
    int position = 0;
    // SQLITE_STATIC binds the texts without copying them, so they must stay unchanged until the
    // last step below.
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
    // Read the error before the reset, and reset even after a failure, so that the kept statement
    // can run again.
    std::string reason = state == SQLITE_DONE ? "" : sqlite3_errmsg(database);
    sqlite3_reset(statement);
    if (state != SQLITE_DONE) throw std::runtime_error(reason);
    return rows;
}

std::optional<Record> Store::find(std::string_view kind, std::string_view owner, std::string_view key) {
    auto rows =
        run("SELECT fields FROM records WHERE kind = ? AND owner = ? AND key = ?", {kind, owner, key});
    if (rows.empty()) return std::nullopt;
    return recordOf(rows[0][0]);
}

Rows Store::records(const char* sql, std::initializer_list<std::string_view> values) {
    Rows found;
    for (const Columns& row : run(sql, values)) found.push_back(recordOf(row[0]));
    return found;
}

Rows Store::all(std::string_view kind, std::string_view owner) {
    // Numeric keys are sorted by value, so 9 comes before 10. Keys that don't begin with a number
    // count as 0 and are then sorted as text.
    return records(
        "SELECT fields FROM records WHERE kind = ? AND owner = ? ORDER BY CAST(key AS INTEGER), key",
        {kind, owner});
}

Rows Store::all(std::string_view kind) {
    return records("SELECT fields FROM records WHERE kind = ? "
                   "ORDER BY CAST(owner AS INTEGER), owner, CAST(key AS INTEGER), key",
                   {kind});
}

void Store::remove(std::string_view kind, std::string_view owner, std::string_view key) {
    run("DELETE FROM records WHERE kind = ? AND owner = ? AND key = ?", {kind, owner, key});
}

void Store::removeAll(std::string_view kind, std::string_view owner) {
    run("DELETE FROM records WHERE kind = ? AND owner = ?", {kind, owner});
}

void Store::save(std::string_view kind, std::string_view owner, std::string_view key, const Record& record) {
    run("INSERT OR REPLACE INTO records VALUES (?, ?, ?, ?)", {kind, owner, key, storedJsonOf(record)});
}

// A new series starts at 1. The series "text" is preset to 999999, so its first number is 1000000.
std::string Store::newNumber(std::string_view series) {
    return run("INSERT INTO numbers VALUES (?, 1) ON CONFLICT DO UPDATE SET last = last + 1 RETURNING last",
               {series})[0][0];
}

std::string Store::idOf(std::string_view story, std::string_view kind, std::string_view name) {
    auto known = run("SELECT id FROM ids WHERE story = ? AND kind = ? AND name = ?", {story, kind, name});
    if (!known.empty()) return known[0][0];

    // All kinds but "text" share one series, so their ids never coincide, even between stories.
    std::string_view series = kind == "text" ? "text" : "thing";
    std::string id = newNumber(series);
    if (id == "5512") id = newNumber(series); // the game never reveals the door of that id on a dark map
    run("INSERT INTO ids VALUES (?, ?, ?, ?)", {story, kind, name, id});
    return id;
}

// IMMEDIATE takes the write lock at once, so no other connection can change what is read here
// before it is written back.
Changes::Changes(Store& store) : store(store) { store.run("BEGIN IMMEDIATE"); }

void Changes::keep() {
    store.run("COMMIT");
    // If COMMIT throws, this stays false and the destructor rolls back.
    kept = true;
}

Changes::~Changes() {
    // Doesn't use `run`, because that can throw, and a destructor must not.
    if (!kept) sqlite3_exec(store.database, "ROLLBACK", nullptr, nullptr, nullptr);
}

} // namespace server

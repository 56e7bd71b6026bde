// What the server keeps, in one SQLite file. Nearly everything is a record: named texts, found by their kind,
// by whose they are (a user, a play) and, where there are several, by a key. A record takes any names, so a
// call that keeps something new needs no change here, and older files go on.
#pragma once

#include <functional>
#include <initializer_list>
#include <map>
#include <mutex>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace server {

using Record = std::map<std::string, std::string, std::less<>>;
using Rows = std::vector<Record>;

// The disk is full, or can't be written.
class NotKept : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

// A record that is damaged is told in the terminal, and counts as missing. Several threads may use it at
// once, but changes that belong together are one thread's.
class Database {
public:
    // Without a file it is gone at its end.
    explicit Database(const std::string& file);
    ~Database();
    Database(const Database&) = delete;

    std::optional<Record> find(std::string_view kind, std::string_view owner, std::string_view key = "");
    // For records that say all by being there: also a damaged one does.
    bool has(std::string_view kind, std::string_view owner, std::string_view key);
    // All records of a kind that belong to somebody, in the order of their keys: by number, where those are
    // numbers.
    Rows all(std::string_view kind, std::string_view owner);
    // Whoever's they are, by owner and then by key.
    Rows all(std::string_view kind);
    void save(std::string_view kind, std::string_view owner, std::string_view key, const Record& record);
    void remove(std::string_view kind, std::string_view owner, std::string_view key);
    void removeAll(std::string_view kind, std::string_view owner);
    // What is one user's becomes another's, also where the fields name the user. Of two records with the same
    // key the new owner's stays.
    void passOn(std::string_view kind, std::string_view from, std::string_view to);

    // A number that was never given out before in its series: "user" and the like.
    std::string newNumber(std::string_view series);
    // The id of a thing of a story, by the name that the story gives it. It stays the same for ever, whatever
    // the story's author adds or takes away.
    std::string idOf(std::string_view story, std::string_view kind, std::string_view name);
    // By which plays name a story: its own id, and that of its revision.
    std::vector<std::string> playedIDsOf(std::string_view storyID);
    // Called on a thread that asks for the id of a new thing. Unset, it gets one at once.
    static inline thread_local std::function<void()> beforeNewID;

private:
    friend class DatabaseTransaction;
    using Columns = std::vector<std::string>;
    std::vector<Columns> run(const char* sql, std::initializer_list<std::string_view> values = {});
    // Of a row: the fields, and what names it.
    Rows records(const char* sql, std::initializer_list<std::string_view> values);
    [[noreturn]] void raise() const;

    std::mutex mutex;
    std::string file;
    sqlite3* connection = nullptr;
    std::map<const char*, sqlite3_stmt*> statements; // by the literals that run() is called with
    std::set<std::string> damaged;                   // those that were told
};

// All changes of one piece of work: kept together by `commit`, or else undone.
class DatabaseTransaction {
public:
    explicit DatabaseTransaction(Database& database);
    ~DatabaseTransaction();
    void commit();

private:
    Database& database;
    bool committed = false;
};

} // namespace server

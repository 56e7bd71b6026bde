// The server's database, in one SQLite file. Almost everything is stored as a `Record`, a set of named texts.
//
// A record has a kind, an owner such as a user or a play, and a key if the owner has several records of that
// kind:
//
//     database.save("order", userID, "7", {{"status", "0"}});
//     database.find("order", userID, "7")->at("status")
//
// The texts in a record can have any names, so a new call needs no change to the database.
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

// Thrown if the disk is full or the file can't be written.
class NotSaved : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Thrown if another program has replaced or deleted the file since it was opened, for example because it
// keeps the player's folders the same on several computers.
class Replaced : public NotSaved {
    using NotSaved::NotSaved;
};

// Stores and finds records. All functions can be called on any thread. `find` and `all` leave out damaged
// records, and report each of them on the terminal once.
class Database {
public:
    // If `file` is empty, the data is temporary: it is lost when this object is destroyed.
    explicit Database(const std::string& file);
    ~Database();
    Database(const Database&) = delete;

    std::optional<Record> find(std::string_view kind, std::string_view owner, std::string_view key = "");
    // Returns whether there is a record, even if it is damaged. `find` returns nothing for a damaged record.
    bool has(std::string_view kind, std::string_view owner, std::string_view key);
    // Returns all records of a kind that belong to `owner`, sorted by their keys. Keys that are numbers are
    // sorted by their value.
    Rows all(std::string_view kind, std::string_view owner);
    // Returns all records of a kind, sorted by their owners and then by their keys.
    Rows all(std::string_view kind);
    void save(std::string_view kind, std::string_view owner, std::string_view key, const Record& record);
    void remove(std::string_view kind, std::string_view owner, std::string_view key);
    void removeAll(std::string_view kind, std::string_view owner);
    // Gives all records of a kind that the user `from` owns to the user `to`. If both users have a record
    // with the same key, keeps only the record of `to`.
    //
    // Also writes `to` into the fields `userID`, `userId`, `ownerUserID` and `hostingUserId` of these
    // records, if they have such fields.
    //
    // Some records of this kind can name `from` in their field `userID`, but have another owner. An example
    // is the record of an order's web page. Here the fields change too, but the owner stays the same.
    void replaceOwner(std::string_view kind, std::string_view from, std::string_view to);

    // Returns the next number of a series such as "user". Never returns a number twice, unless the
    // transaction that took the number was undone.
    std::string newNumber(std::string_view series);
    // Returns the id of a thing in a story. Creates the id if the thing has none yet. The id never changes,
    // whatever the author adds or removes.
    //
    //     story   the name of the story's folder, or empty for something in no story, such as a country
    //     name    distinguishes things of the same kind; usually what the author calls the thing
    std::string idOf(std::string_view story, std::string_view kind, std::string_view name);
    // Returns the ids that the plays of a story can have as their `caseID`: the id of the author's version of
    // the story, and the id of the published version if the story has ever been published.
    std::vector<std::string> playedIDsOf(std::string_view storyID);
    // If set, `idOf` calls this function before it creates a new id. The function is for threads that read
    // stories at the same time. It waits until all earlier stories in the list of folders have been read, so
    // that the new ids don't depend on which thread is faster.
    static inline thread_local std::function<void()> beforeNewID;

private:
    friend class DatabaseTransaction;
    using Columns = std::vector<std::string>;
    std::vector<Columns> run(const char* sql, std::initializer_list<std::string_view> values = {});
    // Returns the records that a query finds. The query must select `fields, kind, owner, key` in this order.
    Rows records(const char* sql, std::initializer_list<std::string_view> values);
    [[noreturn]] void raise();

    std::mutex mutex;
    std::string file;
    sqlite3* connection = nullptr;
    bool wasReplaced = false;
    // The prepared statements. Their keys are the addresses of the SQL texts, so `run` can only be called
    // with string literals.
    std::map<const char*, sqlite3_stmt*> statements;
    std::set<std::string> damaged; // damaged records that were already reported on the terminal
};

// Changes that are saved together or not at all: without `commit`, the destructor undoes them. Only one
// transaction can be open at a time. An open transaction also contains the changes that other threads make.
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

// Stores what happens in a play, and adds it to the story that the game downloads.
//
// The downloaded story has the present values of people, places and most other things, such as where a person
// is. The database stores only the values that have changed since the start of the play. The server takes all
// other values from the author's story, so that the author can still edit it.
#pragma once

#include "server/calls/plays.h"

namespace server {

// The kinds of records that belong to a play, and are deleted with it.
constexpr auto SAVED_ROW = "playRow", CHAPTER_ROW = "playChapter", JOURNAL_LINE = "playJournal",
               RAPPORT = "playRapport", ASKED_QUESTION = "playQuestion", PLAYER_NOTE = "playNote";
constexpr const char* ALL_OF_A_PLAY[] = {SAVED_ROW, CHAPTER_ROW,    JOURNAL_LINE,
                                         RAPPORT,   ASKED_QUESTION, PLAYER_NOTE};

// The play that a request is about. The constructor throws `Refused` if the user has no such play, or if the
// play's story can't be played any more.
class Play {
public:
    explicit Play(const Request& request, std::string_view variable = "caseInstanceID");
    // Returns the play to which a sleuth's row belongs, for calls that name only the row and not the play.
    static Play ofSleuthRow(const Request& request, std::string_view variable);

    // Return the value that the request has under the name `variable`. Throw `Refused` if the value is
    // missing or isn't what the function expects:
    //
    //     thing       the id of a thing in the story, of the given kind
    //     sleuthRow   the number of the row that a sleuth has in this play
    //     number      a whole number that fits into 32 bits
    std::string thing(int kind, std::string_view variable) const;
    std::string sleuthRow(std::string_view variable) const;
    int number(std::string_view variable) const;

    std::optional<Record> find(const char* kind, const std::string& key) const {
        return request.database.find(kind, id, key);
    }
    Rows all(const char* kind) const { return request.database.all(kind, id); }
    void save(const char* kind, const std::string& key, const Record& record) const {
        request.database.save(kind, id, key, record);
    }

    const Request& request;
    const std::string id, caseID;
    const Content& story;
    const std::string& startingPlace;

private:
    Play(const Request& request, const Record& record);
};

// Returns whether `state` is "0" or the id of a script that the story still has. The author may have removed
// the script after the play saved its id.
bool isValidState(const Content& story, const std::string& state);

// Add what has happened in a play to the document that the game downloads.
void addThings(const Play& play, Sections& document);
void addChapters(const Play& play, Sections& document);
void addJournalAndNotes(const Play& play, Sections& document);
void addConversations(const Play& play, Sections& document);

// Returns whether a play has really started, and wasn't only created. The game doesn't tell the server, so
// this function looks for what a started play has saved.
bool hasStarted(Database& database, const std::string& playID);

} // namespace server

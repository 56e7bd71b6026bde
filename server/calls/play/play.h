// Stores what happens in a play, and adds it to the story when the game downloads both. For each person,
// place or other thing of the story, the game gets a row with its present values. The story has the values
// with which the row begins, and the database only those that the play has changed. So the author can go on
// writing: new things also appear in old plays, and removed things disappear.
#pragma once

#include "server/calls/plays.h"

namespace server {

// The kinds of records that belong to a play, and are deleted with it.
constexpr auto SAVED_ROW = "playRow", CHAPTER_ROW = "playChapter", JOURNAL_LINE = "playJournal",
               RAPPORT = "playRapport", ASKED_QUESTION = "playQuestion", PLAYER_NOTE = "playNote";
constexpr const char* ALL_OF_A_PLAY[] = {SAVED_ROW, CHAPTER_ROW,    JOURNAL_LINE,
                                         RAPPORT,   ASKED_QUESTION, PLAYER_NOTE};

// The play that a request is about. The constructor throws `Refused` if it isn't a play of the user.
class Play {
public:
    explicit Play(const Request& request, std::string_view variable = "caseInstanceID");
    // Returns the play to which a sleuth's row belongs, for calls that name only this row.
    static Play ofSleuthRow(const Request& request, std::string_view variable);

    // Return the value of a variable, and throw `Refused` if it can't be right. `thing` returns the id of a
    // thing in the story, `sleuthRow` the number of the row of one of the play's sleuths, and `number` a
    // whole number of 32 bits.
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

// Returns whether a saved state can still be used: it is "0", or the story has the script that it names.
bool isValidState(const Content& story, const std::string& state);

// Add what has happened in a play to the story's document. Each function adds the lists for one subject.
void addThings(const Play& play, Sections& document);
void addChapters(const Play& play, Sections& document);
void addJournalAndNotes(const Play& play, Sections& document);
void addConversations(const Play& play, Sections& document);

// Returns whether a play has reached its first chapter or its first place.
bool hasStarted(Database& database, const std::string& playID);

} // namespace server

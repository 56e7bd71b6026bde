// What happens in a play. Each thing of the story has a row, which is the story's start with the play's saves
// laid over it. Only what differs is stored, so a new play stores nothing, and an author can go on writing:
// what is added appears in old plays, and what is removed is left out.
#pragma once

#include "server/calls/plays.h"

namespace server {

// The kinds of records that have a play as their owner.
constexpr auto SAVED_ROW = "playRow", CHAPTER_ROW = "playChapter", JOURNAL_LINE = "playJournal",
               RAPPORT = "playRapport", ASKED_QUESTION = "playQuestion", PLAYER_NOTE = "playNote";
constexpr const char* ALL_OF_A_PLAY[] = {SAVED_ROW, CHAPTER_ROW,    JOURNAL_LINE,
                                         RAPPORT,   ASKED_QUESTION, PLAYER_NOTE};

// The play that a request is about, once it is sure to be the user's.
class Play {
public:
    explicit Play(const Request& request, std::string_view variable = "caseInstanceID");
    // For the calls that name only a sleuth's row.
    static Play ofSleuthRow(const Request& request, std::string_view variable);

    // The value of a variable. Refused when it is not what it should be: a thing of the story, the row of one
    // of the play's sleuths, a whole number of 32 bits.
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

// Whether a saved state still holds: it is "0", or the story has that script.
bool isState(const Content& story, const std::string& state);

// Each adds the sections of the document that its file keeps.
void addThings(const Play& play, Sections& document);
void addChapters(const Play& play, Sections& document);
void addJournalAndNotes(const Play& play, Sections& document);
void addConversations(const Play& play, Sections& document);

// Whether a play has come as far as its first chapter or its first place.
bool hasStarted(Database& database, const std::string& playID);

} // namespace server

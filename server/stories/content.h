// What a story's folder says about its play, with ids in place of names: the lists of the story's document,
// and what the server must know to keep a play.
#pragma once

#include "server/json.h"

#include <set>
#include <tuple>

namespace server {

// The numbers by which clients tell the kinds of entities apart.
struct Kind {
    static constexpr int PERSON = 1, LOCATION = 2, ITEM = 3, TOPIC = 4, EVENT = 5, CLUE = 6, RELATION = 7,
                         DOOR = 8, SPOT = 9, QUESTION = 10, NEIGHBOURHOOD = 11, CHAPTER = 12, STORY = 13,
                         CHASE = 14, INTRODUCTION = 16, HELP = 17, MAP = 19, ENDING = 20, NOTE = 21,
                         LOCATION_TYPE = 22, SLEUTH = 23, LOOK = 24, SMALL_TALK_RESPONSE = 26,
                         TOPIC_TALK_RESPONSE = 27, FLAG = 28, MEDIA = 29;

    // A play keeps topics among its items.
    static constexpr int inPlay(int kind) { return kind == TOPIC ? ITEM : kind; }
};

// None when there is no such section.
const Rows& rowsOf(const Sections& sections, std::string_view name);

class Content {
public:
    // The sections of the document that are the same in every play, with the texts in a language where the
    // story has it. `caseID` is the revision that is played.
    Sections sectionsFor(const std::string& caseID, const std::string& languageID) const;

    // How every play begins: a row for each thing, spelt as the document spells it, but without the play's
    // id. "ScriptFlagInstances", "MediaInstances", "LocationInstances", "EventInstances", "PersonInstances",
    // "RelationInstances", "NoteInstances", "ItemInstances", "ClueInstances", "MapInstances" and
    // "CaseStateInstances". The last has rows only for doors, hover spots, neighbourhoods and clues.
    Sections starts;

    // Items and topics are one kind here. The id of a response is that of its question.
    bool has(int kind, const std::string& id) const;
    // Whether the story has this state of a script.
    bool hasScript(const std::string& scriptID) const { return scriptIDs.contains(scriptID); }
    // "0" for a note at the top, after the last chapter, and for an id that the story doesn't have.
    std::string parentOfNote(const std::string& noteID) const;
    std::string chapterAfter(const std::string& chapterID) const;
    // The start state of a hook; "0" when it has no script.
    std::string startState(int kind, const std::string& id, int hook) const;
    // As clients get them. The names and descriptions are texts of the story's document.
    Rows rewardsOf(const std::string& endingID) const;

    // The story's own sleuths: the four lists of the call that asks for them.
    Sections sleuthsFor(const std::string& caseID, const std::string& languageID) const;

    // What follows is filled when the folder is read.

    // The rows that are the same in all languages. What names the revision is still empty: a `caseID`, the
    // `sourceID` of the story's own scripts, the `ownerUserID` of its sleuths.
    Sections sections;
    // The texts, and the links in them, by language id. The language that the story is written in has "".
    std::map<std::string, Sections, std::less<>> worded;
    std::map<std::string, Sections, std::less<>> sleuths; // likewise
    std::set<std::pair<int, std::string>> things;
    std::set<std::string> scriptIDs;
    // By the thing's kind and id, and by the hook.
    std::map<std::tuple<int, std::string, int>, std::string> startStates;
    Record sleuthNames;                  // by id
    std::map<std::string, Rows> rewards; // by ending
};

} // namespace server

// What a story contains, in the form in which the game gets it: lists of rows, with ids in place of the names
// that the author has given to things. `Manuscript` fills these lists when it reads the story's folder. From
// them the server puts together the document that the game downloads for a play. It also uses them to check
// and complete what a play saves.
#pragma once

#include "server/json.h"

#include <set>
#include <tuple>

namespace server {

// The numbers that the game uses for the kinds of things in a story, such as 1 for a person.
struct Kind {
    static constexpr int PERSON = 1, LOCATION = 2, ITEM = 3, TOPIC = 4, EVENT = 5, CLUE = 6, RELATION = 7,
                         DOOR = 8, SPOT = 9, QUESTION = 10, NEIGHBOURHOOD = 11, CHAPTER = 12, STORY = 13,
                         CHASE = 14, INTRODUCTION = 16, HELP = 17, MAP = 19, ENDING = 20, NOTE = 21,
                         LOCATION_TYPE = 22, SLEUTH = 23, LOOK = 24, SMALL_TALK_RESPONSE = 26,
                         TOPIC_TALK_RESPONSE = 27, FLAG = 28, MEDIA = 29;

    // Returns the kind under which a play saves such a thing. Topics are saved as items.
    static constexpr int inPlay(int kind) { return kind == TOPIC ? ITEM : kind; }
};

// Returns the rows of the list `name`, or no rows if `sections` doesn't have that list.
const Rows& rowsOf(const Sections& sections, std::string_view name);

class Content {
public:
    // Returns the lists of the story's document that are the same in every play. The texts are in the
    // language `languageID` if the story has been translated into it, or else in the story's own. `caseID` is
    // the id under which the story is played: some rows contain it.
    Sections sectionsFor(const std::string& caseID, const std::string& languageID) const;

    // The rows with which every play begins, for example one for each person with the place where they are.
    // They have the same keys as in the document, but not the play's id yet. The lists are
    // "ScriptFlagInstances", "MediaInstances", "LocationInstances", "EventInstances", "PersonInstances",
    // "RelationInstances", "NoteInstances", "ItemInstances", "ClueInstances", "MapInstances" and
    // "CaseStateInstances". The last one has rows only for doors, hover spots, neighbourhoods and clues.
    Sections startRows;

    // Returns whether the story has a thing of this kind with this id. Items and topics count as the same
    // kind. For a response in a conversation, `id` is the question id by which a play remembers that the
    // player has chosen it.
    bool has(int kind, const std::string& id) const;
    // Returns whether the story has a script with this id. Each state of a hook is a script of its own.
    bool hasScript(const std::string& scriptID) const { return scriptIDs.contains(scriptID); }
    // Return the id of the note above a note, and of the chapter that follows a chapter. "0" if there is
    // none, or if the story doesn't have the given id.
    std::string parentOfNote(const std::string& noteID) const;
    std::string chapterAfter(const std::string& chapterID) const;
    // Returns the id of the state in which a hook begins, or "0" if it has no script. `kind` and `id` name
    // the thing that has the hook, and `hook` is the hook's number.
    std::string startState(int kind, const std::string& id, int hook) const;
    // Returns the rewards for an ending, as the game gets them. Instead of names and descriptions they have
    // the ids of texts in the story's document.
    Rows rewardsOf(const std::string& endingID) const;

    // Returns the story's own sleuths, as the four lists with which the server answers `grabCaseSleuth`.
    Sections sleuthsFor(const std::string& caseID, const std::string& languageID) const;

    // `Manuscript` fills the fields below when it reads the story's folder.

    // The lists that are the same in all languages. Their rows don't have the story's id yet, because the
    // author's version and the published one have different ids. `sectionsFor` puts the id into each empty
    // `caseID` and `sourceID`. `sleuthsFor` does the same in `sleuths`, also for `ownerUserID`.
    Sections sections;
    // The lists of texts, and of the links in these texts, by language id. The language in which the story is
    // written has the key "".
    std::map<std::string, Sections, std::less<>> textsByLanguage;
    std::map<std::string, Sections, std::less<>> sleuths; // by language id, like `textsByLanguage`
    std::set<std::pair<int, std::string>> things;
    std::set<std::string> scriptIDs;
    // The ids that `startState` returns, by the kind and id of a thing and the number of its hook.
    std::map<std::tuple<int, std::string, int>, std::string> startStates;
    Record sleuthNames;                  // what scripts call the story's sleuths, by their ids
    std::map<std::string, Rows> rewards; // by the id of the ending
};

} // namespace server

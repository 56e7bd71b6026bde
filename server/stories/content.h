// What a story contains, as lists of rows for the game. `Manuscript` fills these lists when it reads the
// story's folder. The server uses them, for example, to build the document that the game downloads for a
// play, and to check and complete what a play saves.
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

    // Returns the kind under which a play saves things of the given kind. Topics are saved as items, and all
    // other things under their own kind.
    static constexpr int inPlay(int kind) { return kind == TOPIC ? ITEM : kind; }
};

// Returns the rows of the list `name`, or no rows if `sections` doesn't have that list.
const Rows& rowsOf(const Sections& sections, std::string_view name);

class Content {
public:
    // Returns the parts of the story that are the same in every play, as lists for the document that the game
    // downloads. `caseID` is the id of the version that is played, the draft or the published one. If there
    // is no translation into the language `languageID`, the texts are in the story's own language.
    Sections sectionsFor(const std::string& caseID, const std::string& languageID) const;

    // The rows with which every play begins, in several lists. The list "PersonInstances", for example, has a
    // row for each person, with the place where the person is. The play's id is still missing in the rows.
    Sections startRows;

    // Returns whether the story has a thing of this kind with this id. Items and topics count as the same
    // kind.
    //
    // Among the responses that players can choose in conversations, this function finds only those that can
    // be chosen just once. The others have no id.
    bool has(int kind, const std::string& id) const;
    bool hasScript(const std::string& scriptID) const { return scriptIDs.contains(scriptID); }
    // Returns the id of the note above a note, or "0" if there is none. Notes are the lines in the player's
    // list of tasks, and a note can have others below it.
    std::string parentOfNote(const std::string& noteID) const;
    // Returns the id of the chapter that follows a chapter, or "0" if there is none.
    std::string chapterAfter(const std::string& chapterID) const;
    // Returns the id of the script that a hook has in a new play, or "0" if the hook has no script. `kind`
    // and `id` name the thing that has the hook, and `hook` is the hook's number.
    std::string startState(int kind, const std::string& id, int hook) const;
    // Returns the rewards for an ending, as rows for the game. Instead of names and descriptions, the rows
    // have the ids of texts. The game gets these texts when it downloads the story for a play.
    Rows rewardsOf(const std::string& endingID) const;

    // Returns the lists that describe the story's own sleuths, not the sleuths that players have created. The
    // server uses these lists for its answer to the call `grabCaseSleuth`.
    Sections sleuthsFor(const std::string& caseID, const std::string& languageID) const;

    // `Manuscript` fills the fields below when it reads the story's folder.

    // The lists that are the same in all languages. The story's id is still missing in their rows, because
    // the draft and the published version have different ids. `sectionsFor` puts the id into each empty
    // `caseID` and `sourceID`.
    Sections sections;
    // The lists of texts, and of the links in these texts, by language id. The language in which the story is
    // written has the key "".
    std::map<std::string, Sections, std::less<>> textsByLanguage;
    // The lists about the story's own sleuths, by language id. The language in which the story is written has
    // the key "".
    //
    // In the rows, the fields `caseID` and `ownerUserID` are still empty. `sleuthsFor` puts the story's id
    // into both, because these sleuths belong to the story and not to a user.
    std::map<std::string, Sections, std::less<>> sleuths;
    std::set<std::pair<int, std::string>> things;
    std::set<std::string> scriptIDs;
    // The ids of the scripts that the hooks have in a new play. The key of a hook consists of the kind and id
    // of the thing to which the hook belongs, and the hook's number. For the story's own hooks, the id is "".
    std::map<std::tuple<int, std::string, int>, std::string> startStates;
    Record sleuthNames;                  // what scripts call the story's sleuths, by sleuth id
    std::map<std::string, Rows> rewards; // by ending id
};

} // namespace server

// Reads the stories that the server offers. Each story has a folder of its own (see docs/stories.md).
//
// The server calls `readStories` when it starts. `checkStories` finds mistakes for authors.
#pragma once

#include "server/stories/content.h"

namespace server {

// One of the words that an author can choose from, such as "teen" for a story's rating: the word itself, the
// id that the game uses for it, and a text. Players see only the texts of ratings and warnings.
struct Choice {
    std::string word, id, shown;
};
extern const std::vector<Choice> ratings, tags, warnings, mediaKinds;
// Returns the element of `choices` with this word, for example the one for "teen" in `ratings`. There must be
// such an element. The words in a `Story` were checked when the story was read.
const Choice& choiceNamed(const std::vector<Choice>& choices, const std::string& word);
constexpr const char* NOT_RATED = "not rated";

// A picture or a sound that scripts can show or play by its name. A sound can also be a recording of somebody
// who reads a text of the story aloud.
struct Media {
    std::string id, scriptName;
    std::string kind; // a word from `mediaKinds`, such as "music"
    std::string path;
};

// A button or another part of the screen that a play can hide. For example, the map's button has the `name`
// "main_map" in story.lua, and the `key` "hideMainMapButton" in the rows of stories and of saved plays.
struct HideFlag {
    std::string_view name, key;
};
extern const std::vector<HideFlag> hideFlags;

struct Story {
    std::string folder;
    // `id` is the id of the version on which the author works. Rights, tags and purchases refer to `id`.
    // `revisionID` is the id of the published version, which players get. It is empty for a draft.
    std::string id, revisionID;
    std::string title, timePeriod, city, description, rating;
    std::string cover; // the path under which the server offers the picture
    std::vector<std::string> authors;
    std::vector<std::string> tags, warnings; // as the author writes them, for example "crime"
    double price = 0;
    std::string languageID;                    // the language in which the story is written
    std::vector<std::string> otherLanguageIDs; // the languages into which it is translated
    // The translated title and description, by the id of their language.
    struct StoreTexts {
        std::string title, description;
    };
    std::map<std::string, StoreTexts> translatedStoreTexts;
    // How a play begins, for example at which location. The keys are the game's names for these settings.
    Record settings;
    std::vector<Media> media;
    Content content;
    // Whether this is a draft with mistakes. The store shows it with the mistakes as its description, and
    // nobody can play it.
    bool isBroken = false;

    // Returns the id of the version that new plays use: the published one, or else the draft.
    const std::string& playedID() const { return revisionID.empty() ? id : revisionID; }
    // Returns the path under which the server offers a file of the story's folder. If the server makes a
    // picture or a sound from the file, this is the path of the result:
    //
    //     cover.jpg      becomes   /assets/stories/the-bell/cover.jpg
    //     cover.svg      becomes   /assets/stories/the-bell/cover.png
    //     rain.mp3.txt   becomes   /assets/stories/the-bell/rain.mp3
    std::string pathOf(const std::string& file) const;
};

struct Stories {
    std::vector<Story> stories;
    // What the authors have to correct. Most texts begin with the file and line, such as
    // "the-bell/people.lua:12". A story with mistakes is in `stories` only if it is a draft.
    std::vector<std::string> mistakes;
    // Hints for the authors about what is allowed, but was probably meant differently. Remarks never keep a
    // story out of the store. Only `checkStories` makes remarks.
    std::vector<std::string> remarks;

    // Returns the story that has `caseID` as its `id` or `revisionID`. Null if there is none, or if it can't
    // be played.
    const Story* find(std::string_view caseID) const;
};

// Reads all stories of a folder. Throws std::invalid_argument if the folder doesn't exist.
Stories readStories(const std::string& folder, Database& database);

// Looks for mistakes in one story, or in all stories of a folder. Stores nothing. Takes longer than
// `readStories`, because it reads pictures and sounds completely. Throws std::invalid_argument if the folder
// doesn't exist, or contains nothing that could be a story.
Stories checkStories(const std::string& folder);

} // namespace server

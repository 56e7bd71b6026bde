// The stories as their authors write them: a folder each, which docs/stories.md explains.
#pragma once

#include "server/stories/content.h"

namespace server {

// What an author can choose from: the word for it in story.lua, the id by which clients know it, and what
// players read.
struct Choice {
    std::string word, id, shown;
};
extern const std::vector<Choice> ratings, tags, warnings, mediaKinds;
// Of a word that a story was read with.
const Choice& choiceNamed(const std::vector<Choice>& choices, const std::string& word);
constexpr const char* NOT_RATED = "not rated";

// A picture or a sound that the story's texts and scripts call by its name.
struct Media {
    std::string id, scriptName;
    std::string kind; // a word of `mediaKinds`
    std::string path;
};

// What a play can hide: the name by which stories and their scripts call it, and its key in the rows of
// stories and of saved plays.
struct HideFlag {
    std::string_view name, key;
};
extern const std::vector<HideFlag> hideFlags;

struct Story {
    std::string folder;
    // The base is what its author works on; rights, tags and purchases name it. Players get the revision,
    // which a draft does not have yet.
    std::string id, revisionID;
    std::string title, timePeriod, city, description, rating;
    std::string cover; // its path
    std::vector<std::string> authors;
    std::vector<std::string> tags, warnings; // words of the choices
    double price = 0;
    std::string languageID;
    std::vector<std::string> otherLanguageIDs;
    // How a play begins, as the story's row in the catalogue spells it.
    Record settings;
    std::vector<Media> media;
    Content content;
    // A draft with mistakes, which its description lists. The store shows it to its author, and nobody plays
    // it.
    bool isBroken = false;

    // The id of what a new play is made of.
    const std::string& playedID() const { return revisionID.empty() ? id : revisionID; }
    // Where clients find a file of the folder. What is made from a source is asked for as what it becomes.
    std::string pathOf(const std::string& file) const;
};

struct Stories {
    std::vector<Story> stories;
    // "the-last-tram/story.lua:7: what is wrong there". The story is left out unless it is a draft, and the
    // others go on.
    std::vector<std::string> mistakes;
    // "the-last-tram/talk.lua:7: remark: what plays, and was hardly meant so". Only a check makes them.
    std::vector<std::string> remarks;

    // By the id of its base or of its revision; null when there is none that can be played.
    const Story* find(const std::string& caseID) const;
};

Stories readStories(const std::string& folder, Database& database);

// For authors: reads and draws all that one story has, or each in a folder of stories, and keeps nothing.
// Raises std::invalid_argument where there is none.
Stories checkStories(const std::string& folder);

} // namespace server

// Reads the folder of a story. The constructor of `Manuscript` does all the work. The result is in `story`,
// and what the author has to correct is in `mistakes`.
//
// The constructor first finds all things in the story, such as people and places. So any file can mention any
// of them. Then each thing is turned into rows for the game, by the function for its type (thing_types/).
#pragma once

#include "core/script_name.h"
#include "server/stories/entry.h"
#include "server/stories/painters.h"
#include "server/stories/stories.h"

#include <algorithm>
#include <deque>
#include <filesystem>
#include <functional>
#include <future>
#include <span>

namespace server {

using ::scriptNameOf;

class Manuscript;
struct Thing;

// A type of thing that an author can declare, such as `person` in person "Ada Quill" { ... }
struct ThingType {
    std::string_view word;
    int kind;                // the game's number for this type; 0 if it has none
    std::string_view prefix; // what scripts call this type, such as "People" in People.Ada_Quill
    std::string_view keys;   // the keys that such a thing can have, without its hooks
    void (*read)(Manuscript& story, const Thing& thing);
    // The keys of the type's hooks, such as "onTake onUse". The game numbers the hooks in this order. A "-"
    // is for a hook that the game never runs, so authors can't write it.
    std::string_view hooks = "";
    // Runs for each thing before any thing is read. For a conversation, for example, this adds the names of
    // its scenes, so that all other things can use them. Null if there is nothing to do.
    void (*announce)(Manuscript& story, const Thing& thing) = nullptr;
};

struct Thing {
    const ThingType* type;
    std::string name, id;
    Entry entry;

    Entry operator[](std::string_view key) const { return entry[key]; }
    // Returns the name that players read, in the language in which the story is written.
    std::string shownName() const { return entry["name"].text(name); }
};

// Where the links in a text are stored. Each link gets a row in the list `section`, with the fields in
// `owner`. For the description of a person, for example, `owner` is {{"personID", "12"}}.
struct Links {
    std::string_view section;
    Record owner;
};

// A language in which the story can be played, with the translations into it. For the language in which the
// story is written, `languageID` is "" and there are no `words`.
struct Translation {
    struct Words {
        std::string text;
        int line = 0;
        bool isUsed = false;
    };
    std::string languageID;
    const Source* source = nullptr;
    std::map<std::string, Words, std::less<>> words; // translated paragraphs, by original paragraph
};

class Manuscript {
public:
    // Reads the story. If `isCheck` is true, this also makes remarks (hints for the author), and reads
    // pictures and sounds completely.
    Manuscript(const std::filesystem::path& folder, Database& database, bool isCheck);

    Story story; // complete only if there are no mistakes
    std::vector<std::string> mistakes;
    // Hints for the author, such as "this file isn't read: the name of a Lua file must end in .lua". Unlike
    // `mistakes`, they never keep a story out of the store. Empty if the constructor's `isCheck` is false.
    mutable std::vector<std::string> remarks;
    void remark(const Entry& where, const std::string& words) const;
    void remark(const std::string& place, const std::string& words) const;
    Database& database;

    // Returns a story that the store can show for a draft with mistakes. Its description lists the mistakes.
    // Returns nothing if the story isn't a draft, or if story.lua hasn't been read.
    std::optional<Story> brokenDraft() const;

    // Find the story's things. `word` is the word that declares the thing, for example "person". `words`
    // can be several such words, with blanks between them.

    const Thing* find(std::string_view word, std::string_view name) const;
    std::vector<const Thing*> all(std::string_view word) const;
    // Returns the thing that has this name and one of the types in `words`. Throws a `Mistake` if there is
    // none, or more than one. To choose between several, the author writes the type too, as in "clue: Bell".
    const Thing& named(const Entry& where, std::string_view words, std::string_view name) const;
    const Thing& named(const Entry& name, std::string_view words) const {
        return named(name, words, name.text());
    }
    // Splits a list such as "Brass Key, Muddy Boots, Size Nine" into names of things that have one of the
    // types in `words`. Splits the list at each comma if this gives only names. Otherwise a name seems to
    // contain commas itself, and each name becomes as long as possible.
    std::vector<std::string> namesIn(std::string_view list, std::string_view words) const;
    std::string idOf(const Entry& name, std::string_view word) const {
        return name ? named(name, word).id : "0";
    }
    // Returns the thing with this name, and declares it first if there is none.
    const Thing& findOrDeclare(std::string_view word, const std::string& name);
    // Throws a `Mistake` if a thing contains itself. For example, the map "Attic" may have the entry
    // `inside = "House"`, and the map "House" the entry `inside = "Attic"`. `parentKey` is the key of these
    // entries: "inside" for maps, "partOf" for locations, and "under" for notes.
    void refuseCircle(const Thing& thing, std::string_view parentKey) const;

    // Return ids. `keptID` always returns the same id for the same kind and name, even after the story has
    // changed. Use `newID` only for ids that are never saved.

    std::string keptID(std::string_view kind, std::string_view name) {
        ReadTimeLimit::check();
        return database.idOf(story.folder, kind, name);
    }
    std::string newID() { return std::to_string(++lastID); }
    std::string lookID(const Thing& thing, const Entry& where, const std::string& look);

    // The flags of the story's clock, such as the flag for the hour. A flag is a number that scripts can read
    // and change. The map contains the id of each flag, and the flag's value when a play begins.
    std::map<std::string, int> clockAtStart;

    // Add a row to a list for the game. `add` is for what stays the same in every play, and `addStart` for
    // what a play can change, such as where a person is.

    void add(std::string_view section, Record row);
    void addStart(std::string_view section, Record row);

    // Add a text to the story in all its languages, and return the text's id. The text gets the given `id`,
    // or a new one if `id` is empty. These functions are in wording.cpp.

    std::string nameOf(const Thing& thing, std::string id = "");
    // Adds a text to the story, and returns the text's id.
    //
    //     where   the author's entry that contains the text, for messages about mistakes
    //     words   the text in the story's own language; its translations are added too
    //     links   where the links in the text are stored; if null, the text can't contain links
    //     voice   the name of a sound that reads the text aloud; empty if there is none
    //     id      the id that the text gets; if empty, the text gets a new one
    std::string textOf(const Entry& where, const std::string& words, const Links* links = nullptr,
                       const std::string& voice = "", std::string id = "");
    // Adds the description of a thing, and returns the id of this text. The author writes the description
    // under the key `text`. A sound that the author names under the key `voice` reads it aloud.
    std::string descriptionOf(const Entry& thing, const Links& links = {}, std::string id = "");
    // Returns the author's translation of `words` into `language`, without adding it to the story as `textOf`
    // does. Paragraphs without a translation stay in the story's own language. `words` can't contain links.
    std::string plainTextOf(const Entry& where, const std::string& words, Translation& language);
    // Returns a text of story.lua as the store shows it to players of `language`. Line breaks stay only
    // between paragraphs, and where the author has written a backslash at the end of the line. Braces stay as
    // they are.
    static std::string storeTextOf(const Entry& text, Translation& language);
    std::vector<Translation> languages;

    // Returns the path under which the game gets a file that the author has named. This function and the
    // next ones, up to `source`, are in files.cpp.

    std::string fileOf(const Entry& name) const;
    // Returns the path under which the game gets a thing's picture. If the author hasn't `named` a file, the
    // picture is the file in `folder` that is called like the thing, such as "pictures/ada-quill.svg" if
    // `likeName` is "Ada Quill". Without such a file, returns `otherwise`.
    std::string pictureOf(const Entry& named, const std::string& likeName,
                          const std::string& otherwise = NO_PICTURE,
                          std::string_view folder = "pictures") const;
    // The paths of pictures whose total size is limited, for two different reasons:
    // - The game keeps the pictures of maps and looks in memory during a play.
    // - Decoding the pictures of themes, and the icons for entrances to other maps, can delay the start of a
    //   play.
    std::set<std::string> mapsAndLooks, themesAndIcons;
    // Returns the file in `folder` that is called like a thing, such as "pictures/ada-quill.svg" for "Ada
    // Quill". Empty if there is none. If there is only a file with a slightly different name, throws a
    // `Mistake`, unless that file belongs to something else in the story.
    std::string fileLike(std::string_view folder, const std::string& name,
                         std::initializer_list<std::string_view> endings) const;
    // Returns the file of a picture or sound that the author has declared. If the author hasn't named a file,
    // looks for one with the same name, such as "sounds/thunder.mp3" for the sound "Thunder". Empty if there
    // is none.
    std::string fileOfMedia(const Thing& media) const;
    // Checks a picture or a sound, and throws a `Mistake` if it finds something wrong with the file. Returns
    // the width and height of a picture in pixels. Both are 0 for a sound, and if there is no such file.
    std::pair<int, int> sizeOf(const std::string& file) const;
    const Source& source(const std::string& file);
    bool hasFile(const std::string& name) const { return files.contains(name); }
    static constexpr const char* NO_PICTURE = "/assets/system/none.png";

    // The functions for scripts are in scripts.cpp and script_check.cpp.

    // Adds the scripts of a hook to the story, and returns the id of the script that runs first. A hook can
    // have several scripts, which are called its states. The state "start" runs first.
    //
    // If the author has left the hook out, `otherwise` is its only script. If `otherwise` is empty too, adds
    // nothing and returns "0".
    std::string hook(const Thing& thing, std::string_view key, const std::string& otherwise = "");
    // Returns a script in the form that the game needs, or an empty text if there is none. `script` is the
    // script itself, or the name of its file. `states` are the states that the script can name, as in
    // State.Seen. In a draft, the result begins with a Lua comment that tells the author the file, the line
    // and the `hook`.
    //
    // Adds a mistake to `mistakes` for each line in which it finds a wrong name or command. If it finds none,
    // also checks the syntax, and throws a `Mistake` for the first error. Also throws one if the file is
    // missing.
    std::string scriptOf(const Entry& where, const std::string& script, std::string_view hook = "",
                         const std::set<std::string>& states = {});
    // Returns whether a flag, such as "Flag.Suspect", may contain a thing, such as a person. This is the case
    // if a script of the story sets the flag to anything but digits, for example to People.Ada.
    bool mayHoldThing(std::string_view flag) const;
    // The names in scripts that don't stand for a `Thing`, but for a scene of a conversation, such as
    // "SmallTalk.Ada_Quill_Greeting".
    std::set<std::string> otherConstants;

    // The most mistakes, and the most remarks, that are listed for a story. An author won't read more at
    // once, and finding the line of each takes time.
    static constexpr size_t MOST_MISTAKES = 200;
    // Runs a step, and returns whether it has succeeded. If the step throws an exception, adds a mistake to
    // `mistakes`, so that the next step can still run. Only `NotSaved` goes on to the caller: it means that
    // the database can't be written, which isn't the story's fault.
    //
    // Returns false without running the step in two cases:
    //
    //     - There are already `MOST_MISTAKES` mistakes.
    //     - The time for reading the story is over, and there is already a mistake.
    //
    // If the time is over and there is no mistake yet, the step runs. `ReadTimeLimit::check` can then throw a
    // `Mistake` that tells the author about the time.
    template <class Step> bool attempt(Step step) try {
        if (mistakes.size() >= MOST_MISTAKES) return false;
        if (!mistakes.empty() && ReadTimeLimit::isOver()) return false;
        step();
        return true;
    } catch (const Mistake& mistake) {
        note(mistakes, mistake.what());
        return false;
    } catch (const NotSaved&) {
        throw;
    } catch (const std::exception& failure) {
        note(mistakes, story.folder + ": " + failure.what());
        return false;
    }

private:
    static void note(std::vector<std::string>& list, std::string_view words);
    bool takesRemarks() const { return isCheck && remarks.size() < MOST_MISTAKES; }
    void readAll();
    void tellOfUnreadFiles();
    void rememberMistakes();
    void readFolder();
    std::string stateOfFiles() const;
    void declare(const Source& file, const LuaFile& lua, size_t i);
    std::pair<int, int> readSize(const std::string& file) const;
    void remarkOnLines(const std::string& file,
                       std::multimap<int, std::string> (*remarksIn)(const std::string& text)) const;
    void refuseTooMuchTogether() const;
    // Reads the whole file of each picture and sound that the story uses, and draws the SVG files.
    void readWholeFiles();
    void readTranslations();
    bool belongsToAnother(const std::string& file, const std::string& name) const;
    void remarkOnUnusedTranslations();
    std::string constantFor(const Entry& where, std::string_view prefix, const std::string& name,
                            const std::set<std::string>& states);
    // Collects the words in a script. When all scripts have been read, `remarkOnUnsetWords` finds those that
    // have no value. `lineAt` returns where a line of the script is in the author's files.
    void collectWords(const std::string& script, const std::function<Entry(size_t)>& lineAt);
    void remarkOnUnsetWords();
    void remarkOnUnusedPictures();
    // Finds the things in `hiddenByNames`.
    void compareNames();
    [[noreturn]] void refuseConstant(const Entry& where, std::string_view prefix, std::string_view rest,
                                     const std::set<std::string>& states);
    std::filesystem::path folder;
    mutable ReadTimeLimit time;
    // `readsWholeFiles` is true in the last part of a check, when pictures and sounds are read completely.
    bool isCheck, readsWholeFiles = false;
    std::set<std::string, std::less<>> files; // the files in the folder, such as "pictures/bell.svg"
    std::multimap<std::string, std::string> filesByComparableName;
    struct ReadFile {
        std::pair<int, int> size;
        std::string mistake;
    };
    mutable std::map<std::string, ReadFile> readFiles; // the pictures and sounds that have been read
    Painters painters;
    // The SVG files that other threads draw during a check of the story, to find out whether they can be
    // drawn.
    mutable std::map<std::string, std::future<void>> drawings;
    std::deque<Source> sources;
    // The flags that a script may set to a thing, as in `Effects.setFlag(Flag.Suspect, People.Ada)`. Unset
    // until the first call of `mayHoldThing`, which searches the story's Lua files for such flags.
    mutable std::optional<std::set<std::string, std::less<>>> flagsOfThings;
    std::deque<LuaFile> luaFiles;
    // People, locations, clues and notes that the game wouldn't find by their declared names, because it
    // first searches the names that players read. For example, a story declares the people "Ada" and "Bo",
    // but players read "Ada" as the name of Bo, perhaps only in a translation. Then the game would take
    // People.Ada for Bo, so scripts get Ada's id instead of this name.
    std::set<const Thing*> hiddenByNames;
    struct WordInScript {
        Entry where;
        const std::string* script;
        size_t at;
        bool isOnlyUse = true;
    };
    std::map<std::string, WordInScript, std::less<>> wordsInScripts;
    std::set<std::string> scriptsWithWords;
    // First the story itself, then the things in the order of their files and lines, and then those that
    // `findOrDeclare` has declared.
    std::deque<Thing> things;
    // The things by the keys that `keyOf` returns, such as "person Ada_Quill".
    std::map<std::string, const Thing*, std::less<>> index;
    int lastID = 100'000'000; // counted up by `newID`; far above all ids from `keptID`
};

// Returns the file name for a thing, without an ending: "ada-quill" for "Ada Quill".
std::string fileNameOf(const std::string& name);
// Returns the same text for names by which an author may have meant the same file, such as
// "pictures/Wet_Crumbs.JPEG" and "pictures/wet-crumbs.jpg".
std::string comparableNameOf(const std::string& path);
// Return whether the game can load this path as a picture or as a sound. "cover.svg" doesn't count as a
// picture, because the game gets it as "cover.png" (`Story::pathOf`).
bool isPicture(std::string_view path);
bool isSound(std::string_view path);
// Returns the width and height in pixels from the first tag of an SVG file. `svg` can be just the beginning
// of the file, if it contains this tag and the next one. Throws std::runtime_error if the tag has no size in
// pixels, or if the drawing is too large.
std::pair<int, int> sizeOfSvg(const std::string& svg);

// Returns the message for an author who has named a language that the game doesn't have.
std::string noSuchLanguage();
// Throws a `Mistake` if a text for players contains a character that the game can't print.
void refuseUnprintable(const Entry& where, std::string_view words);

// Returns all types of things that an author can declare. They come from the lists below. Each list is in a
// file of its own in thing_types/.
const std::vector<const ThingType*>& allThingTypes();
extern const std::span<const ThingType> placeTypes, castTypes, findTypes, plotTypes, talkTypes, stagingTypes;

// The type of the thing that stands for the story itself. The story is read before all other things, so that
// they can use its settings.
extern const ThingType storyType;

} // namespace server

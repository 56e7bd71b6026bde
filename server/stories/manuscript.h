// A story's folder while it is read. First all things get their names and ids, so that any file can name any
// of them; then each is turned into its rows by the function of its sort (thing_types/).
#pragma once

#include "core/script_name.h"
#include "server/stories/entry.h"
#include "server/stories/painters.h"
#include "server/stories/stories.h"

#include <algorithm>
#include <deque>
#include <filesystem>
#include <future>
#include <span>

namespace server {

using ::scriptNameOf;

class Manuscript;
struct Thing;

// What a file can declare: person "Ada Quill" { ... }
struct ThingType {
    std::string_view word;
    int kind;                // by which clients know it; 0 where they have none
    std::string_view prefix; // by which scripts name it: People.Ada_Quill
    std::string_view keys;   // besides those of its hooks
    void (*read)(Manuscript& story, const Thing& thing);
    // Its scripts' keys, in the order of the hooks' numbers.
    std::string_view hooks = "";
    // Tells the names that a thing brings besides its own, before any thing is read.
    void (*announce)(Manuscript& story, const Thing& thing) = nullptr;
};

struct Thing {
    const ThingType* type;
    std::string name, id;
    Entry entry;

    Entry operator[](std::string_view key) const { return entry[key]; }
    // What players read, in the story's own language.
    std::string shownName() const { return entry["name"].text(name); }
};

// The list that takes the links of a text, and the keys by which its rows name their owner.
struct Links {
    std::string_view section;
    Record owner;
};

// A language of the story. The one that it is written in has the id "" and no words.
struct Translation {
    struct Words {
        std::string text;
        int line = 0;
        bool isUsed = false;
    };
    std::string languageID;
    const Source* source = nullptr;
    std::map<std::string, Words, std::less<>> words; // by the original paragraph
};

class Manuscript {
public:
    // Of pictures and sounds only the headers are read, unless all of them is wanted.
    Manuscript(const std::filesystem::path& folder, Database& database, bool decodesFiles);

    Story story; // whole only without mistakes
    std::vector<std::string> mistakes;
    // On what plays, and was hardly meant so. Only a check makes them: no start refuses such a story.
    mutable std::vector<std::string> remarks;
    void remark(const Entry& where, const std::string& words) const;
    void remark(const std::string& place, const std::string& words) const;
    Database& database;

    // What the store shows in place of a draft with mistakes. Nothing in place of a published story.
    std::optional<Story> brokenDraft() const;

    // Things by their names. A word is that of a sort; several have blanks between them.

    const Thing* find(std::string_view word, std::string_view name) const;
    std::vector<const Thing*> all(std::string_view word) const;
    // Raises a Mistake when there is none, or more than one: then the author writes "clue: Name".
    const Thing& named(const Entry& where, std::string_view words, std::string_view name) const;
    const Thing& named(const Entry& name, std::string_view words) const {
        return named(name, words, name.text());
    }
    // "0" when the author has left it out.
    std::string idOf(const Entry& name, std::string_view word) const {
        return name ? named(name, word).id : "0";
    }
    // A thing that the story has without declaring it, unless it does declare it.
    const Thing& imply(std::string_view word, const std::string& name);
    // Refuses a thing that lies in itself, by way of a key that names its parent.
    void refuseCircle(const Thing& thing, std::string_view parentKey) const;

    // Ids. What a play can save keeps its id for ever, by its name; the rest is just counted.

    std::string keptID(std::string_view kind, std::string_view name) {
        ReadTimeLimit::check();
        return database.idOf(story.folder, kind, name);
    }
    std::string newID() { return std::to_string(++lastID); }
    std::string lookID(const Thing& thing, const Entry& where, const std::string& look);

    // The values of the flags that hold the clock, by their ids.
    std::map<std::string, int> clockAtStart;

    // Rows.

    void add(std::string_view section, Record row);
    void addStart(std::string_view section, Record row);

    // Texts, in all languages (wording.cpp). Each gives the text's id.

    std::string nameOf(const Thing& thing, std::string id = "");
    // Without `links` no link may stand in it. `voice` names the media that reads it aloud.
    std::string textOf(const Entry& where, const std::string& words, const Links* links = nullptr,
                       const std::string& voice = "", std::string id = "");
    // The "text" and the "voice" of a thing.
    std::string descriptionOf(const Entry& thing, const Links& links = {}, std::string id = "");
    std::string plainTextOf(const Entry& where, const std::string& words, Translation& language);
    std::vector<Translation> languages;

    // Files (files.cpp). Each gives the path by which clients get it.

    std::string fileOf(const Entry& name) const;
    // The one that the author names, or else the one in the folder that is called like the thing, or
    // `otherwise`.
    std::string pictureOf(const Entry& named, const std::string& likeName,
                          const std::string& otherwise = NO_PICTURE,
                          std::string_view folder = "pictures") const;
    // What a play asks for before it begins, by these paths. The files of the first stay in memory, the
    // others are decoded at once.
    std::set<std::string> mapsAndLooks, themesAndIcons;
    // A file of the folder: "pictures/ada-quill.svg" for "Ada Quill". Empty when there is none.
    std::string fileLike(std::string_view folder, const std::string& name,
                         std::initializer_list<std::string_view> endings) const;
    // Of a picture or a sound that scripts name. Empty when there is none.
    std::string fileOfMedia(const Thing& media) const;
    // Width and height in pixels; 0 of a file that is no picture. Raises a Mistake for a picture or a sound
    // that can't be used.
    std::pair<int, int> sizeOf(const std::string& file) const;
    const Source& source(const std::string& file);
    static constexpr const char* NO_PICTURE = "/assets/system/none.png";

    // Scripts (scripts.cpp).

    // Adds the states of a hook and gives the start state, "0" without a script.
    std::string hook(const Thing& thing, std::string_view key, const std::string& otherwise = "");
    // A script as clients get it, empty when there is none. That of a draft begins with a remark that tells
    // its author where it stands. Each of its lines can have a mistake.
    std::string scriptOf(const Entry& where, const std::string& script, std::string_view hook = "",
                         const std::set<std::string>& states = {});
    // A flag holds what a script has set it to, and that may be a person.
    bool mayHoldThing(std::string_view flag) const;
    // What scripts can name besides the things: "SmallTalk.Ada_Quill_Greeting".
    std::set<std::string> otherConstants;

    static constexpr size_t MOST_MISTAKES = 200; // nobody reads more at once, and each takes a while to place
    // Runs a step. Its mistake is noted, once also where two things share a file, and the next step goes on.
    // Whatever else goes wrong is the story's mistake, too, but for a disk that is full for all of them.
    template <class Step> bool attempt(Step step) try {
        if (mistakes.size() >= MOST_MISTAKES) return false;
        if (!mistakes.empty() && ReadTimeLimit::isOver()) return false;
        step();
        return true;
    } catch (const Mistake& mistake) {
        note(mistakes, mistake.what());
        return false;
    } catch (const NotKept&) {
        throw;
    } catch (const std::exception& failure) {
        note(mistakes, story.folder + ": " + failure.what());
        return false;
    }

private:
    static void note(std::vector<std::string>& list, std::string_view words);
    bool takesRemarks() const { return decodesFiles && remarks.size() < MOST_MISTAKES; }
    void readAll();
    void rememberMistakes();
    void readFolder();
    std::string stateOfFiles() const;
    void declare(const Source& file, const LuaFile& lua, size_t i);
    std::pair<int, int> readSize(const std::string& file) const;
    void remarkOnLines(const std::string& file,
                       std::multimap<int, std::string> (*remarksIn)(const std::string& text)) const;
    void refuseTooMuchTogether() const;
    // Pictures and sounds that the story names, to their ends.
    void readWhole();
    void readTranslations();
    bool isOfAnother(const std::string& file, const std::string& name) const;
    void remarkOnUnusedTranslations();
    std::string constantFor(const Entry& where, std::string_view prefix, const std::string& name,
                            const std::set<std::string>& states);
    std::filesystem::path folder;
    mutable ReadTimeLimit time;
    bool decodesFiles, readsWhole = false;    // the second: that it has come to that
    std::set<std::string, std::less<>> files; // all of the folder: "pictures/bell.svg"
    std::multimap<std::string, std::string> filesByLetters;
    struct ReadFile {
        std::pair<int, int> size;
        std::string mistake;
    };
    mutable std::map<std::string, ReadFile> readFiles; // pictures and sounds
    Painters painters;
    mutable std::map<std::string, std::future<void>> drawings; // where all of a file is wanted
    std::deque<Source> sources;
    mutable std::optional<std::set<std::string, std::less<>>> flagsOfThings; // once it is asked for
    std::deque<LuaFile> luaFiles;
    std::deque<Thing> things;                               // in the order of their files and lines
    std::map<std::string, const Thing*, std::less<>> index; // by word and script name: "person Ada_Quill"
    int lastID = 100'000'000;                               // far above all kept ids
};

// "ada-quill" for "Ada Quill", without an ending.
std::string fileNameOf(const std::string& name);
// What is the same for all names by which an author may have meant a file: "pictures/Wet_Crumbs.JPEG" and
// "pictures/wet-crumbs.jpg".
std::string lettersOf(const std::string& path);
// By a file's ending, as players get it.
bool isPicture(std::string_view path);
bool isSound(std::string_view path);
// Width and height in pixels, as the first tag tells them. Raises std::runtime_error where it doesn't, or
// they are too large. Of a beginning, too, if that reaches behind the tag.
std::pair<int, int> sizeOfSvg(const std::string& svg);

// What an author is told who names none of the game's.
std::string noSuchLanguage();
// For what players read.
void refuseMissingLetters(const Entry& where, std::string_view words);
// A long text as it is printed, whatever way its author has broken and indented its lines.
std::string withoutLineBreaks(const std::string& text);

// All sorts. A file of thing_types/ has the list of its own.
const std::vector<const ThingType*>& allThingTypes();
extern const std::span<const ThingType> placeTypes, castTypes, findTypes, plotTypes, talkTypes, stagingTypes;

// What story.lua says (front_matter.cpp). It is read first, so that every thing finds the story's settings.
extern const ThingType storyType;

} // namespace server

// Runs the whole game in a test, with a guest who plays a story:
//
//     Play play; // begins the test story, and waits until its map is shown
//     Play play({.files = {{"extra.lua", R"(flag "Tries" { value = 3 })"}}, .width = 900, .height = 500});
//     auto ada = PersonInstance::getPersonInstanceById(play.id("Ada Quill"));
//     play.restart(); // ends game and server, starts them again on the same data, and continues the play
//
// Some checks run by themselves. When a play is left or the test ends, the map must be up to date, and no
// variable may keep a value that the next play would find. When a play is continued, everything must be as it
// was left.
//
// Starting a play takes a while, so let one test check several things.
#pragma once

#include "case/model/current_case.h"
#include "tests/support/game.h"
#include "tests/support/project.h"
#include "tests/support/state_of_play.h"

#include <map>

struct PlayOptions {
    using Files = std::map<std::string, std::string>; // contents by path in the story's folder

    // The name of the story's folder. If the story has a price, `begin` gives it to the player for free.
    std::string story = "the-missing-bell";
    std::string storiesFolder = inProject("/tests/stories");
    // The server reads a copy of the story. `files` are written into this copy, and `additions` are added to
    // the ends of its files.
    Files files = {}, additions = {};
    // A data folder that the game starts with, as if the player came back; it uses a copy. The server then
    // has all stories of `storiesFolder`, not only this one.
    std::string dataFolder = {};
    // The full names of the sleuths that the player chooses, such as "Jo Finch". The player begins as the
    // last sleuth in this list. If it is empty, the test chooses as many sleuths as the story needs.
    std::vector<Text> sleuths = {};
    Text languageID = "1"; // "2" is German
    int width = 1280, height = 800;
    bool isPhone = false;
    // If false, the game stops at the hub. There, a test can control the server or expect errors before it
    // calls `begin`.
    bool begins = true;
    // If false, the briefing of a new play is removed. Its script doesn't run, and the first chapter's card
    // doesn't open.
    bool keepsBriefing = false;
};

// The test's own copy of a story. It is a base class of Play because it must exist before the server starts.
class StoryCopy {
public:
    // Write a file of the story, or add text to its end, as an author does between two starts of the server.
    void writeFile(const std::string& path, const std::string& text);
    void addToFile(const std::string& path, const std::string& text);
    // Replaces the first occurrence of `words` in a file of the story. Throws an Error if there is none.
    void replaceInFile(const std::string& path, const std::string& words, const std::string& replacement);

protected:
    explicit StoryCopy(const PlayOptions& options);
    void copyStory(const PlayOptions& options);

    Folder copies;
    std::string storyFolder;
    bool isEdited = false; // whether the story has changed since the server read it
};

class Play : public StoryCopy, public Game {
public:
    explicit Play(const PlayOptions& options = {});
    ~Play();

    // Start a new play from the hub, or continue the one that was begun last. Both normally wait until all
    // answers have arrived. A notification can still be on the screen.
    void begin(bool settles = true); // pass false to return while the play is still loading
    void resume();
    // Leaves the play for the hub, as the button on the case screen does.
    void leave();
    // Opens the settings over the play, and closes them again with a click beside them.
    void lookAtSettings();
    // Ends game and server, and starts them again on the same data. Then continues the play, or stops at the
    // hub if `resumes` is false.
    void restart(bool resumes = true);
    // Adds another story to the server. From now on, `begin`, `id` and the other functions are about that
    // story.
    void changeStory(const std::string& otherStory);
    // Waits until the loading screen is gone and all answers have arrived. Don't call this while the server
    // holds back an answer.
    void settle();

    // Whether to check that the map is up to date, and to compare a continued play with how it was left. Set
    // this to false if the test makes saves fail, or if a script of the story changes something whenever the
    // play is continued.
    //
    // If the test changes the story's files, the next `restart` doesn't compare the play, even if this is
    // true.
    bool mustComeBackTheSame = true;

    // Returns the id of a thing by its name in the story's files. If several things have this name, also pass
    // the kind: "person", "clue" and so on. Throws an Error if there is none, or more than one.
    Text id(const std::string& name, const std::string& sort = "") const;
    // Returns the revision of the story that players get, from the latest catalogue.
    Ref<CurrentCase> story() const;

    PlayOptions options;

protected:
    // Compares the play with how it was left. For subclasses that continue a play with clicks.
    void compareWithLeft();

private:
    void rememberAsLeft();
    void openHub();
    void forgetAll();
    void readSleuths();

    Text leftPlay;
    StateOfPlay left;
};

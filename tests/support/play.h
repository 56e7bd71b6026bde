// The whole game with a guest in a play, for tests of everything that happens there:
//
//     Play play; // the test story, begun anew, with the case screen on the stage
//     Play play({.files = {{"extra.lua", R"(flag "Tries" { value = 3 })"}}, .width = 900, .height = 500});
//     auto ada = PersonInstance::getPersonInstanceById(play.id("Ada Quill"));
//     play.restart(); // game and server end, start again on the same data, and the play is continued
//
// Whenever a play is left or the test ends, the map must show what a new one would, and no state may be left
// that the next play would meet. Whenever it is continued, all of it must be as it was.
//
// A start takes a while: let one test walk through several things.
#pragma once

#include "case/model/current_case.h"
#include "tests/support/game.h"
#include "tests/support/project.h"
#include "tests/support/state_of_play.h"

#include <map>

struct PlayOptions {
    using Files = std::map<std::string, std::string>; // by their paths in the story's folder

    std::string story = "the-missing-bell"; // its folder; one with a price is given to the guest
    std::string storiesFolder = inProject("/tests/stories");
    // The server gets a copy of the story, in which these files are written, and these texts added to the
    // ends of files.
    Files files = {}, additions = {};
    // The player comes back with a copy of this data folder, and finds all stories of the other folder.
    std::string dataFolder = {};
    // By first and last name; the last one is played. Without any: the first that the story's page offers, or
    // as many as its party has.
    std::vector<Text> sleuths = {};
    Text languageID = "1"; // "2": German
    int width = 1280, height = 800;
    bool isPhone = false;
    // False: it stops at the hub, where a test can steer the server or expect errors before `begin`.
    bool begins = true;
    // False: the briefing of a new play is taken away, without its script and the first chapter's card.
    bool keepsBriefing = false;
};

// The copy of the story. It must be there before the server is.
class StoryCopy {
public:
    // As an author does between two starts of the server.
    void writeFile(const std::string& path, const std::string& text);
    void addToFile(const std::string& path, const std::string& text);
    // The first place where these words stand in the file. Raises an Error when there is none.
    void replaceInFile(const std::string& path, const std::string& words, const std::string& replacement);

protected:
    explicit StoryCopy(const PlayOptions& options);
    void copyStory(const PlayOptions& options);

    Folder copies;
    std::string storyFolder;
    bool isEdited = false; // since the server has read it
};

class Play : public StoryCopy, public Game {
public:
    explicit Play(const PlayOptions& options = {});
    ~Play();

    // From the hub into a new play, or into the one that was played last. Both return when nothing is under
    // way any more but what takes time, such as a notification: also when the start has broken off.
    void begin(bool settles = true); // false while the server holds an answer of the start
    void resume();
    // To the hub, as by the button of the case screen.
    void leave();
    // The settings open over the play, and a click beside them closes them.
    void lookAtSettings();
    // Game and server end and start again on the same data, up to the hub or on into the play.
    void restart(bool resumes = true);
    // The server offers another story as well from now on, and all else here is about that one.
    void turnTo(const std::string& otherStory);
    // Lets the loading screen end and all answers come. Don't call it while the server holds one.
    void settle();

    // False: what a continued play is like is for the test to say, since it has made saves fail or the story
    // changes things at every start. After an edit of the story it is, too.
    bool mustComeBackTheSame = true;

    // Of whatever the story's files call so. Where two things have one name, the word of the sort decides:
    // "person", "clue" and so on. Raises an Error when there is none, or more than one.
    Text id(const std::string& name, const std::string& sort = "") const;
    // The revision that players get, as the last catalogue has it.
    Ref<CurrentCase> story() const;

    PlayOptions options;

protected:
    // For whoever continues a play by clicks.
    void compareWithLeft();

private:
    void rememberAsLeft();
    void openHub();
    void forgetAll();
    void readSleuths();

    Text leftPlay;
    StateOfPlay left;
};

// Runs the whole game in a test, without a window. The test clicks and types as a player would, waits until
// something is shown, and can save a picture of the screen:
//
//     Game game;
//     game.start();
//     game.click("login");
//     game.savePicture("login");
//
// The test controls the clock: time passes only in `waitUntil`, `pass` and the functions that call them, and
// not while the game waits for an answer. The program gets a data folder of its own. An error report that the
// test doesn't expect fails it.
#pragma once

#include "platform/stage.h"
#include "server/story_server.h"
#include "tests/platform/folder.h"
#include "tests/support/on_stage.h"
#include "tests/support/project.h"

class Game {
public:
    // Creates a stage and a story server; the stage is empty. If `dataFolder` is given, the game gets a copy
    // of it.
    explicit Game(int width = 1280, int height = 800,
                  const std::string& storiesFolder = inProject("/stories"),
                  const std::string& dataFolder = {});
    ~Game();

    // Loads the packaged files and the interface texts, but doesn't start the game. For tests that put a
    // single screen on the stage.
    void load();
    // Starts the game as the program does, and waits for the last screen of the start.
    void start(bool isPhone = false);

    // Lets the game run until the condition is true. Throws an Error if it can't become true any more, or if
    // it takes too long.
    void waitUntil(const std::function<bool()>& condition);
    // Lets this much of the game's time pass, and runs everything that is due in it. While the game waits for
    // an answer, its time stands still.
    void pass(double milliseconds);

    // Changes the size of the window, and waits until the screens are laid out again.
    void resize(int width, int height);
    // Starts a new server on the same data. It reads the stories again.
    void restartServer();

    void click(Point place) { clickOnce(*stage, place); }
    // Clicks twice. Answers can arrive between the two clicks.
    void doubleClick(Point place);
    void doubleClick(const Text& name) { doubleClick(middleOf(name)); }
    // Clicks the middle of the first display with this name, wherever it is on the stage.
    void click(const Text& name) { click(middleOf(name)); }
    // Presses at `from`, moves to `to` in a few steps, and releases.
    void drag(Point from, Point to);
    // Puts two fingers on the screen, to the left and right of `middle`, and changes their distance in a few
    // steps. The first finger is also the pointer, as on a phone.
    void pinch(Point middle, double fromDistance, double toDistance);
    void type(std::string_view text);
    void press(int keyCode);
    void pressWithControl(int keyCode);
    Ref<Display> find(const Text& name) const;

    // Saves a picture of the stage for people to look at, in the folder "pictures" beside the program. In a
    // German game, fails the test if it finds English texts.
    void savePicture(const std::string& name);
    // Checks that the displays directly on `page` are painted, and that they lie inside the stage. Without
    // `page`, checks the displays directly on the stage. Also saves a picture, as `savePicture` does.
    void checkPicture(const std::string& name, const Ref<Display>& page = {});

    // Expects an error report with these words. The test fails if none comes; more than one is fine.
    void expectError(const std::string& words) { expectedErrors.push_back({words, false}); }

protected:
    Folder folder; // declared first, because the server writes to it until its end
    server::Options serverOptions;

private:
    Point middleOf(const Text& name) const;

    struct Expected {
        std::string words;
        bool isSeen;
    };
    std::vector<Expected> expectedErrors;
    bool isPlayKnown = false;

public:
    server::StoryServer server;
    Ref<Stage> stage;
};

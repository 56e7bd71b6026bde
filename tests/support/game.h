// The real program without a display, driven as a player would: it clicks, types, waits until something is
// shown, and saves what would be seen. The clock belongs to the test and stands still while an answer is
// awaited. The program has a data folder of its own. An error report that the test doesn't expect fails it.
#pragma once

#include "platform/stage.h"
#include "server/story_server.h"
#include "tests/platform/folder.h"
#include "tests/support/on_stage.h"
#include "tests/support/project.h"

class Game {
public:
    // A stage and a story server, and nothing on the stage. With a copy of a data folder, if one is given.
    explicit Game(int width = 1280, int height = 800,
                  const std::string& storiesFolder = inProject("/stories"),
                  const std::string& dataFolder = {});
    ~Game();

    // For a screen by itself: the packaged files and the words, without the calls and screens of a start.
    void load();
    // Starts as the program does and goes on to the last screen of the start.
    void start(bool isPhone = false);

    // Lets things happen until the condition holds. Fails when nothing more would, or it takes too long.
    void waitUntil(const std::function<bool()>& condition);
    // Lets so much of the game's time pass, with all that is due in it. It stands still while an answer is
    // awaited.
    void pass(double milliseconds);

    // The window gets another size, and the screens are laid out anew.
    void resize(int width, int height);
    // A new server on the same data, which reads its stories anew.
    void restartServer();

    void click(Point place) { clickOnce(*stage, place); }
    // Between its halves answers arrive.
    void doubleClick(Point place);
    void doubleClick(const Text& name) { doubleClick(middleOf(name)); }
    // Clicks the middle of the first object of that name, wherever it lies on the stage.
    void click(const Text& name) { click(middleOf(name)); }
    // Presses, moves there in a few steps, and lets go.
    void drag(Point from, Point to);
    // Two fingers side by side round a place, whose distance changes in a few steps. As on a phone, the first
    // of them is the pointer too.
    void pinch(Point middle, double fromDistance, double toDistance);
    void type(std::string_view text);
    void press(int keyCode);
    void pressWithControl(int keyCode);
    Ref<Display> find(const Text& name) const;

    // Into the build folder's "pictures", for people to look at. In German nothing may be left in English.
    void savePicture(const std::string& name);
    // The same, and checks that all that stands on the stage, or on one display of it, is painted and lies
    // inside the picture.
    void showInGallery(const std::string& name, const Ref<Display>& page = {});

    // A report that holds these words is what the test wants. It must come, and may come again.
    void expectError(const std::string& words) { expectedErrors.push_back({words, false}); }

protected:
    Folder folder; // before what writes to it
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

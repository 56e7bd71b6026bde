// Somebody who plays one of the stories on offer with nothing but the mouse and the keys, or on a phone with
// one finger. The steps are those that a player would tell, so a test reads as its story's walkthrough. A
// step that can't be taken, or in which a script fails, ends the test and leaves the picture "stuck". So that
// a phone is fit for it, each screen on the way is looked over for controls that are too small for a finger.
#pragma once

#include "tests/support/play.h"
#include "tests/support/touch_areas.h"

#include <optional>

class Player : public Play {
public:
    // At the hub, as a new guest.
    explicit Player(const std::string& folder, bool isOnPhone = false)
        : Player(optionsFor(folder, isOnPhone)) {}
    explicit Player(const PlayOptions& options);
    static PlayOptions optionsFor(const std::string& folder, bool isOnPhone);

    // For whoever wants to go on alone from somewhere in a story: after so many steps within a play, or at
    // the ending, the walkthrough is broken off by a `FarEnough`. It takes no pictures then.
    struct FarEnough {};
    std::optional<int> stepsLeft;
    // The game ends, saying nothing, as soon as a chapter's closing text or the story's ending is seen. It is
    // gone on with.
    bool isKilledAtEnds = false;
    int kills = 0;

    // Clicks everything so many times more, after so many milliseconds each.
    int moreClicks = 0;
    double clickPause = 0;

    // --- anywhere ---
    using Play::click;
    void click(Point place);
    void tap(const Text& name);
    void pick(const std::string& words); // the topmost place where a text begins so; lists are scrolled to it
    void fill(const Text& name, const std::string& text);
    void expect(const std::string& words); // they are on the screen, or on a further page
    // Reads the box, window or picture that has come up, and closes it.
    void read(const std::string& words = "");
    void picture(const std::string& name);

    // --- on the map ---
    void goTo(const std::string& location);
    void goThrough(const std::string& door);
    void lookAt(const std::string& spot);
    void search();
    void open(const Text& menu, const Text& button);
    void playAs(const std::string& sleuth);

    // --- people ---
    void talk();
    void say(const std::string& words);
    void askAbout(const std::string& topic);
    void leaveTalk();

    // --- things; each opens the inventory, and closes it if nothing has come up over it ---
    void takeAll();
    void use(const std::string& item);
    void combine(const std::string& item, const std::string& other);
    void closeInventory();

    // --- the end ---
    void solve();
    void answer(std::initializer_list<std::string> choices);
    void closeTheCase();
    // Quits, and takes the play up again from the story's page after game and server have started anew.
    void comeBackTomorrow();
    // From the hub: by the story's page into the play that was left.
    void continuePlay(const std::string& story);

private:
    void killAndContinue();
    [[noreturn]] void stuck(const std::string& why);
    void wait(double milliseconds = 600);
    void scroll(const Display& view, Point way); // so far, if it goes so far
    Ref<Display> topmost(const Text& name);
    void bringIntoView(const Ref<Display>& display, Point own);
    void backToMap();
    void clickOnMap(const Ref<Display>& thing);
    void clickRegion(const std::string& name, const std::string& sort);
    Point placeOfItem(const std::string& item);

    TouchAreas touchAreas;
    Text lastEnd; // the chapter at whose text it was killed
};

// Each from a guest's hub to the story's end.
void walkThroughTheLastTram(Player& you);
void walkThroughTheClockmakersDebt(Player& you);
void walkThroughTheRoomBetweenFloors(Player& you);

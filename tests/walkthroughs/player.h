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
    using Words = const std::string&;

    // At the hub, as a new guest.
    explicit Player(Words folder, bool isOnPhone = false) : Player(optionsFor(folder, isOnPhone)) {}
    explicit Player(const PlayOptions& options);
    static PlayOptions optionsFor(Words folder, bool isOnPhone);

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
    void pick(Words words); // the topmost place where a text begins so; lists are scrolled to it
    void fill(const Text& name, Words text);
    void expect(Words words); // they are on the screen, or on a further page
    // Reads the box, window or picture that has come up, and closes it.
    void read(Words words = "");
    void picture(Words name);

    // --- on the map ---
    void goTo(Words location);
    void goThrough(Words door);
    void lookAt(Words spot);
    void search();
    void open(const Text& menu, const Text& button);
    void playAs(Words sleuth);

    // --- people ---
    void talk();
    void say(Words words);
    void askAbout(Words topic);
    void leaveTalk();

    // --- things; each opens the inventory, and closes it if nothing has come up over it ---
    void takeAll();
    void use(Words item);
    void combine(Words item, Words other);
    void closeInventory();

    // --- the end ---
    void solve();
    void answer(std::initializer_list<std::string> choices);
    void closeTheCase();
    // Quits, and takes the play up again from the story's page after game and server have started anew.
    void comeBackTomorrow();
    // From the hub: by the story's page into the play that was left.
    void copyControlState(Words story);

private:
    void beKilled();
    [[noreturn]] void stuck(Words why);
    void wait(double milliseconds = 600);
    void scroll(const Display& view, Point way); // so far, if it goes so far
    Ref<Display> topmost(const Text& name);
    void bringIntoView(const Ref<Display>& display, Point own);
    void backToMap();
    void clickOnMap(const Ref<Display>& thing);
    void clickRegion(Words name, Words sort);
    Point placeOfItem(Words item);

    TouchAreas touchAreas;
    Text lastEnd; // the chapter at whose text it was killed
};

// Each from a guest's hub to the story's end.
void walkThroughTheLastTram(Player& you);
void walkThroughTheClockmakersDebt(Player& you);
void walkThroughTheRoomBetweenFloors(Player& you);

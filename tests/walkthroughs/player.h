// Plays one of the game's stories with the mouse and the keys, or on a phone with one finger. A test has the
// same steps as a player, so it reads like a walkthrough:
//
//     Player you("the-last-tram");
//     you.pick("The Last Tram");
//     you.tap("play");
//     ...
//     you.talk();
//     you.say("Who should have been driving?");
//
// The same steps can also play the story in another language: they name its texts in English, and the player
// looks for the translations.
//
// If a step isn't possible or a script fails, the test saves the picture "stuck" and ends. On a phone, it
// also checks on each screen that the controls are large enough for a finger.
#pragma once

#include "tests/support/play.h"
#include "tests/support/touch_areas.h"

#include <optional>

class Player : public Play {
public:
    // Starts in the hub, as a new guest.
    explicit Player(const std::string& folder, bool isOnPhone = false)
        : Player(optionsFor(folder, isOnPhone)) {}
    explicit Player(const PlayOptions& options);
    static PlayOptions optionsFor(const std::string& folder, bool isOnPhone, const Text& languageID = "1");

    // A walkthrough can be stopped early, so that a test can take over there. It then throws a `FarEnough`.
    struct FarEnough {};
    // If set, the walkthrough stops after about this many steps in the play, or at the ending. It also saves
    // no pictures.
    std::optional<int> stepsLeft;
    // If true, the program is killed when the outro of a chapter or the ending of the story opens. Then the
    // play is continued.
    bool isKilledAtEnds = false;
    int kills = 0;

    // For players who click several times: how many more clicks there are each time, and how many
    // milliseconds are between them.
    int moreClicks = 0;
    double clickPause = 0;

    // --- anywhere ---
    using Play::click;
    void click(Point place);
    void tap(const Text& name);
    // Clicks the topmost text that begins with these words. If it is in a list, scrolls the list to it first.
    void pick(const std::string& words);
    void fill(const Text& name, const std::string& text);
    // Fails if these words are neither on the screen nor on the next pages of an open text.
    void expect(const std::string& words);
    // Expects these words, and then closes the open message box, window or picture.
    void read(const std::string& words = "");
    void picture(const std::string& name);
    // Returns what the screen shows in the player's language where the story says `words` in English:
    // - If `words` are a name or another whole text, returns the translation.
    // - If `words` are only a part of a text, returns the first words of this text's translation. If the
    //   translation contains links, returns the first words of its longest piece before, between or after
    //   them, because the screen has each link as a text of its own.
    // - If the story has no translation for `words`, returns `words`.
    std::string asShown(const std::string& words) const;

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

    // --- things; after `use` and `combine`, the inventory is still open ---
    void takeAll();
    void use(const std::string& item);
    void combine(const std::string& item, const std::string& other);
    void closeInventory();

    // --- the end ---
    void solve();
    void answer(std::initializer_list<std::string> choices);
    void closeTheCase();
    // Leaves the play, restarts game and server, and continues the play from the story's page.
    void comeBackTomorrow();
    // Opens the story's page in the hub, and continues the play that was left.
    void continuePlay(const std::string& story);

private:
    void readTranslations();
    void killAndContinue();
    [[noreturn]] void stuck(const std::string& why);
    void wait(double milliseconds = 600);
    void scroll(const Display& view, Point way); // one step in this direction
    Ref<Display> topmost(const Text& name);
    void bringIntoView(const Ref<Display>& display, Point own);
    void backToMap();
    void clickOnMap(const Ref<Display>& thing);
    void clickRegion(const std::string& name, const std::string& sort);
    Point placeOfItem(const std::string& item);

    TouchAreas touchAreas;
    std::map<std::string, std::string> translations; // by the original paragraph; empty in an English play
    Text lastEnd; // id of the last chapter at whose end the program was killed
};

// Play a story from the hub to its end.
void walkThroughTheLastTram(Player& you);
void walkThroughTheClockmakersDebt(Player& you);
void walkThroughTheRoomBetweenFloors(Player& you);

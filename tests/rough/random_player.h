// A player who acts at random: clicks, drags, scrolls and types anywhere, resizes the window, opens the
// settings, and leaves and continues plays. Meanwhile, the server's answers come late and in another order.
// Now and then the player checks that there is a way back to the map or the hub, and that nothing is lost
// when the program is killed.
//
// The same seed always leads to the same steps. Don't let the server hold back an answer, because the
// SimulatedConnection would wait for it for ever.
#pragma once

#include "tests/rough/simulated_connection.h"
#include "tests/support/state_of_play.h"
#include "tests/walkthroughs/player.h"

#include <functional>
#include <map>
#include <optional>
#include <random>
#include <set>
#include <string>
#include <vector>

class CaseInfo;

// The first base class of RandomPlayer. C++ creates it before the second one, which starts the game. So the
// SimulatedConnection exists in time to carry the game's first call.
struct OwnLine {
    Ref<SimulatedConnection> line;
};

class RandomPlayer : public OwnLine, public Player {
public:
    // If `options.begins` is true, the player goes into the story whenever they are in the hub.
    RandomPlayer(const PlayOptions& options, unsigned seed, bool losesCalls);
    ~RandomPlayer();

    // Return the seeds and the number of steps that the environment asks for, as docs/testing.md explains. By
    // default, these are two short runs.
    static std::vector<unsigned> seeds();
    static int stepsWanted();
    // Prints the seed, and returns the printed line. Call this before a run, because the run might crash.
    static std::string announce(unsigned seed);
    // Prints a line if the environment asks for details, with ROUGH_TELLS=1.
    static void printDetail(const std::string& line);
    static constexpr auto MEMBER = "anna", PASSWORD = "forty clocks"; // the account of this player
    static constexpr auto OTHER_MEMBER = "ada"; // another account, with the same password

    size_t randomBelow(size_t count) { return dice() % count; }
    // Takes this many random steps. Stops early when there is something in `reports`.
    void play(int steps);
    // Ends game and server when all saves are answered, starts them again and continues the play. Reports
    // what is different after the download of the story, before any script has run. Also reports screens that
    // should open again and don't.
    void killAndCompare();
    // `findsTheHub` clicks until the player can use the hub. `findsTheMapOrTheHub` also stops if the player
    // can use the map. Both return false if this takes too many clicks. They first make the connection
    // perfect, so that no screen stays open because an answer is missing.
    bool findsTheHub() { return findsAWayBack(false); }
    bool findsTheMapOrTheHub() { return findsAWayBack(true); }

    // Scripts that can run in the story. While the map is open, the player sometimes picks two of them at
    // random and runs them together.
    std::vector<std::string> scripts;
    // Whether the player also opens screens that no control leads to. See side_doors.cpp.
    bool takesSideDoors = false;
    bool isAuthor = false; // the story is a draft, and the player runs any command in it

    // Everything that the player did and saw, with a line for each step.
    std::vector<std::string> trace;
    std::string lastSteps() const;
    // The classes of all displays that have been on the stage.
    std::set<std::string> seen;
    int comparisons = 0;
    std::vector<std::string> reports;
    bool reportsErrors; // whether an error report of the game is a failure

protected: // Customer uses these too
    // Remembers which display the pointer is over.
    struct PointerTarget : Object {
        void moved(PointerEvent& event) { display = event.target; }
        Weak<Display> display;
    };

    Point randomPlace();
    Point randomPlaceOn(const Ref<Display>& display);
    bool reaches(const Ref<Display>& display, Point place);
    void updateShownSince(const std::vector<Ref<Display>>& targets);
    Point chooseTarget(const char* deed, const std::vector<std::string>& events);
    bool clickIfReached(const Ref<Display>& display);
    bool clickIfReached(const Text& name);
    void addToTrace(const std::string& step);

    void step();
    void clickSomething();
    void clickTwice();
    void clickAnywhere();
    void dragSomething();
    void holdSomething();
    void scrollOrPinch();
    void typeSomething();
    void fillInAForm();
    void pressAKey();
    void changeSize();
    void openSettings();
    void quit();
    void logIn();
    void clickTowardsTheStory();
    void clickTowardsTheEnding();
    void runScripts();
    void useAnAuthorsTool();
    void changeQuality();
    std::set<std::string> pendingScreens() const;
    bool killAtNewScreen();

    // --- in side_doors.cpp ---
    void takeASideDoor();
    void sideDoorOfThePage(CaseInfo& page);
    void sideDoorOfTheHub();
    void sideDoorOfThePlay();

    void letTimePass(double milliseconds);
    void waitForAnswers();
    bool isInHub() const { return bool(stage->childNamed("mainInterface")); }
    bool isSleuthSeen();
    bool isHubInReach();
    bool isMapInReach();
    bool findsAWayBack(bool mapWillDo);
    void transferStarted(const Transfer& transfer);

    std::mt19937 dice;
    bool losesCalls;
    Ref<PointerTarget> pointerTarget = make<PointerTarget>();
    std::map<std::string, int> timesChosen;
    std::set<std::string> killedAt; // the kinds of screens at which the program was killed
    // When each display appeared, by the display's label. The time is the number of lines that the player's
    // log (`trace`) had at that moment, so a larger number means later.
    std::map<std::string, size_t> shownSince;
    std::optional<StateOfPlay> downloadedState; // the play's values right after the last download
    int lostBeforeDownload = 0;
    std::function<void(const std::string&)> formerAddressListener;
};

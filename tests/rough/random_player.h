// Somebody who plays without sense: clicks, drags, scrolls and types on whatever takes the pointer, resizes
// the window, opens the settings, quits and continues, while the server's answers come late and out of order.
// Now and then it makes sure that it is not locked in, and that a kill loses nothing. The same seed plays the
// same again. Don't let the server hold an answer: the Line would wait for it.
#pragma once

#include "tests/rough/line.h"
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

// It must be there before the game's first call.
struct OwnLine {
    Ref<Line> line;
};

class RandomPlayer : public OwnLine, public Player {
public:
    // With `options.begins` it heads for the story whenever it finds itself in the hub.
    RandomPlayer(const PlayOptions& options, unsigned seed, bool losesCalls);
    ~RandomPlayer();

    // What the environment asks for, as docs/testing.md tells; without it, two short runs.
    static std::vector<unsigned> seeds();
    static int stepsWanted();
    // Prints the seed before a run, which might crash, and returns the line.
    static std::string announce(unsigned seed);
    static void printDetail(const std::string& line);
    static constexpr auto MEMBER = "anna", PASSWORD = "forty clocks"; // with which it tries to log in
    static constexpr auto OTHER_MEMBER = "ada"; // whom it searches for; she has the same password

    size_t randomBelow(size_t count) { return dice() % count; }
    // Ends early at the first of the `reports`.
    void play(int steps);
    // Game and server end once every save is answered. What the continued play lacks after its download and
    // before any script goes into the `reports`, and so does an owed screen that doesn't open again.
    void killAndCompare();
    // By clicks alone, with a server that answers again.
    bool findsTheHub() { return findsAWayBack(false); }
    bool findsTheMapOrTheHub() { return findsAWayBack(true); }

    // Now and then two of them run at the map, as if a place had them.
    std::vector<std::string> scripts;
    // It also opens what no control leads to, as that control would.
    bool takesSideDoors = false;
    bool isAuthor = false; // the story is a draft, and any command may run in it

    // All that it did and saw, a line for each step.
    std::vector<std::string> trace;
    std::string lastSteps() const;
    // The classes of all that has been on the stage.
    std::set<std::string> seen;
    int comparisons = 0;
    std::vector<std::string> reports;
    bool reportsErrors; // false: error reports are to be expected, and not kept

protected: // the customer works with these, too
    // Learns from the stage what the pointer is over.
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
    void changeWeather();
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
    std::set<std::string> killedAt;             // sorts of owed screens
    std::map<std::string, size_t> shownSince;   // a line of the trace
    std::optional<StateOfPlay> downloadedState; // what the last download of a story has brought
    int lostBeforeDownload = 0;
    std::function<void(const std::string&)> formerAddressListener;
};

// Somebody who plays without sense: clicks, drags, scrolls and types on whatever takes the pointer, resizes
// the window, opens the settings, quits and continues, while the server's answers come late and out of order.
// The same seed plays the same again, as far as the order in which the server's threads answer allows.
#pragma once

#include "tests/support/play.h"

#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <random>
#include <set>
#include <string>
#include <vector>

class RandomPlayer : public Play {
public:
    // With `options.begins` it returns to the story whenever it finds itself in the hub.
    RandomPlayer(const PlayOptions& options, unsigned seed, bool losesCalls);
    ~RandomPlayer();

    // What the environment asks for, as the README tells; without it, two short runs.
    static std::vector<unsigned> seeds();
    static int stepsWanted();
    // Prints the seed before a run, which might crash, and returns the line.
    static std::string announce(unsigned seed);
    static void tell(const std::string& line);

    // Ends early at the first of the `reports`.
    void play(int steps);
    // Game and server end once every save is answered. What the continued play lacks after its download and
    // before any script goes into the `reports`.
    void killAndCompare();
    // By clicks alone, with a server that answers.
    bool findsTheHub();

    // What it did last, for whoever has to understand a failure.
    std::string lastSteps() const;
    std::vector<std::string> reports;
    bool minds; // false: error reports are to be expected, and not kept

private:
    // Learns from the stage what the pointer is over.
    struct Eye : Object {
        void moved(PointerEvent& event) { target = event.target; }
        Weak<Display> target;
    };

    size_t below(size_t count) { return dice() % count; }
    Point anywhere();
    Point placeOn(const Ref<Display>& display);
    bool reaches(const Ref<Display>& display, Point place);
    Point aim(const char* deed, const std::vector<std::string>& events);
    bool clickIfReached(const Text& name);
    void note(const std::string& step);
    bool isInHub() const { return bool(stage->childNamed("mainInterface")); }

    void step();
    void clickSomething();
    void clickTwice();
    void clickAnywhere();
    void dragSomething();
    void scrollOrPinch();
    void typeSomething();
    void pressAKey();
    void changeSize();
    void openSettings();
    void quit();
    void disturbServer();
    void releaseOne();

    void releaseAll();
    void letHappen(double milliseconds);
    void continueStory();
    void startAgainIfTold();

    std::mt19937 dice;
    bool losesCalls, isAtFatalWindow = false;
    Ref<Eye> eye = make<Eye>();
    std::map<std::string, int> timesChosen;
    std::set<std::string> operations;   // that the game has used so far
    std::vector<std::string> disturbed; // operations that are held or fail
    std::deque<std::string> steps;
    std::function<void(const std::string&)> formerAddressListener;
};

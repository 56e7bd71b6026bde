// Opens most screens of the game, in any story, as a button or a script would. On each screen the tour points
// at some of the new things, and then closes the screen:
//
//     Play play;
//     Tour tour(play);
//     tour.makeAllKnown();
//     tour.throughThePlay();
//
// If opening a screen throws an error, the error is logged and the tour goes on, as in the game's main loop.
#pragma once

#include "tests/support/play.h"

#include <functional>
#include <map>
#include <random>
#include <set>
#include <string>

class Tour {
public:
    explicit Tour(Play& play, unsigned seed = 0) : play(play), dice(seed) {}

    // Makes everything in the story known, so that no list is empty and the sleuth can talk to everybody.
    void makeAllKnown();
    void throughThePlay();
    void throughTheHub();
    void toSomePlace();
    // Opens an ending, and leaves it open.
    void toAnEnding();
    // Removes everything that is open over the map, without running any scripts.
    void clearTheMap();

    // Returns the ids of everything in the current story, by kind (see TextEntity).
    static std::map<int, std::vector<Text>> entities();

    // Called whenever there may be new texts: for each screen, and for each thing there that the tour points
    // at.
    std::function<void()> onEachView = [] {};

    // How many random clicks the tour makes on each screen. If this is 0, the tour chooses nothing at random.
    // Otherwise it also chooses at random which person, which map and so on it opens.
    int randomClicksOnEachScreen = 0;

    bool hasSeen(const std::type_info& kind) const { return seen.contains(kind.name()); }
    std::set<std::string> missed; // names of controls that it didn't find

private:
    using Names = std::vector<const char*>;

    void visit(const std::function<void()>& open, const Names& thenClicks = {});
    void look(const std::set<Display*>& before);
    void click(const char* name);
    // Returns only the first id, or a random one if the tour makes random clicks. Empty if there are no ids.
    std::vector<Text> oneOf(std::vector<Text> ids);

    void menus();
    void maps();
    void themes();
    void windowsAndCards();
    void talks();
    void chaptersAndQuiz();
    void popUps();

    Play& play;
    std::mt19937 dice;
    std::set<std::string> seen;
};

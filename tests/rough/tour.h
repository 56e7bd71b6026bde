// A walk past every screen of the game, in whichever story is played. It opens each as its button or a script
// would, points at what is new there, and takes it away again. What can't be opened goes to the log, as in
// the game's own loop.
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

    // So that no list is empty, and everybody can be talked to.
    void makeAllKnown();
    void throughThePlay();
    void throughTheHub();
    void toSomePlace();
    // Opens an ending, and leaves it open.
    void toAnEnding();
    // Takes all that is open away, without its scripts.
    void clearTheMap();

    // The ids of all that the story in play has, by kind.
    static std::map<int, std::vector<Text>> entities();

    // Called whenever something new can be read: at each screen, and at each thing there that is pointed at.
    std::function<void()> onEachView = [] {};

    // With none, a tour changes nothing in the play that a second one would change again.
    int randomClicksOnEachScreen = 0;

    bool hasSeen(const std::type_info& kind) const { return seen.contains(kind.name()); }
    std::set<std::string> missed; // the names at which it found nothing to click

private:
    using Names = std::vector<const char*>;

    void visit(const std::function<void()>& open, const Names& thenClicks = {});
    void look(const std::set<Display*>& before);
    void click(const char* name);
    // The first, or with random clicks any; none when the story has none.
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

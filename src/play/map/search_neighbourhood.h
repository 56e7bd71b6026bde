// The search of the neighbourhood where the sleuth is. Usually, a box shows for some seconds that the search
// is going on. Then the neighbourhood's script tells the result, or the box says that nothing was found.
#pragma once

#include "play/play_screen.h"

class SearchNeighbourhood : public PlayScreen {
public:
    void bounds(double width, double height) override;

private:
    // A search that is under way, and the screen that shows it. At the end, the neighbourhood's script runs
    // even if the player has opened another screen. It doesn't run if the player has left the play, or if the
    // theme or the language has changed.
    struct Search : Object {
        Text neighbourhoodID;
        Weak<SearchNeighbourhood> screen;
    };
    // With `toldByScript`, the neighbourhood's script shows the result, and this screen shows nothing.
    enum class Step { toldByScript, searching, result };

    void entered() override; // begins the search
    static void runChecks(const Ref<Search>& search);
    void show(Step next, const Text& words = "");
    void timerHandler();
    void closeScreen();

    void draw();
    Ref<Display> progressRow();
    void placeLitSquare();

    Step step = Step::toldByScript;
    Text text;
    int ticks = 0;
    double slotWidth = 0, slotHeight = 0;
    Weak<Display> litSquare;
};

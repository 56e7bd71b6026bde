// The search of the neighbourhood in which the sleuth stands. A box shows it going on for some seconds; then
// the neighbourhood's script tells the outcome, or the box says that nothing was found.
#pragma once

#include "play/play_screen.h"

class MainScreenDynamic;

class SearchNeighbourhood : public PlayScreen {
public:
    void bounds(double width, double height) override;

private:
    // A search goes on when another screen has replaced its box, and ends with the case screen.
    struct Search : Object {
        Text neighbourhoodID;
        Weak<SearchNeighbourhood> box;
    };
    enum class Step { toldByScript, searching, result }; // the first shows nothing

    void entered() override; // the search begins
    static void runChecks(MainScreenDynamic* caseScreen, const Ref<Search>& search);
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

// The search of the neighbourhood where the sleuth is. For some seconds, a box shows that the search is going
// on. Then the neighbourhood's script tells the result, or the box says that nothing was found.
#pragma once

#include "play/play_screen.h"

class MainScreenDynamic;

class SearchNeighbourhood : public PlayScreen {
public:
    void bounds(double width, double height) override;

private:
    // A search that is under way. It continues if another screen replaces the box, but ends with the case
    // screen.
    struct Search : Object {
        Text neighbourhoodID;
        Weak<SearchNeighbourhood> box;
    };
    enum class Step { toldByScript, searching, result }; // `toldByScript`: the box shows nothing

    void entered() override; // begins the search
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

// A titled form in the store's look: a panel with an "X", room for inputs, and buttons along its lower edge.
// Enter presses the first button, once. It sends "screenExit" when it is done with; its parent takes it away.
#pragma once

#include "ui/store/input_rows.h"

class Form : public Display {
public:
    struct Action {
        TextID label;
        Call onClick;
    };
    void build(double width, double height, const TextID& title, const std::vector<Action>& actions);
    void closeScreen() { send("screenExit"); }

    Rect room; // between the title and the buttons

private:
    void addButtons(double width, double height, const std::vector<Action>& actions);
    void armEnter();
    void pressEnter() { enterAction(); }

    Call enterAction;
};

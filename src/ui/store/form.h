// A titled form in the store's look: a panel with an "X", room for inputs, and buttons along its lower edge.
// Enter presses the first button. It sends "screenExit" when it is done with; its parent takes it away.
#pragma once

#include "ui/store/input_rows.h"
#include "ui/store/redraw.h"

class Form : public Display, public MarketPlaceModulesInterface {
public:
    struct Action {
        TextID label;
        Callback onClick;
    };
    void build(double width, double height, const TextID& title, const std::vector<Action>& actions);
    void MarketPlaceModuleResize(double width, double height) override;
    void closeScreen() { send("screenExit"); }

    Rect room; // between the title and the buttons

protected:
    // For a form of its own kind: what stands in its room, at each drawing.
    virtual void addFields() {}

private:
    void addButtons(double width, double height);
    void armEnter();
    void pressEnter();

    TextID title{};
    std::vector<Action> actions; // Enter does the first
};

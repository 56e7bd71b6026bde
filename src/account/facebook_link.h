// A button on the account screen that links the player's account to the social network, or removes that link.
// The button is in the right half of `width`. A line below the button tells the player when linking has
// failed, and whether a link could be removed.
#pragma once

#include "core/base_server.h"
#include "ui/controls/button.h"

class FacebookLink : public Display {
public:
    void build(double width);

    Text status; // the text of the line below the button

private:
    void createButton();
    void clicked();
    void loginEnded();
    void run(const Ref<BaseServer>& call);
    void answered(Answer* answer);
    void showStatus(const Text& text, int colour);

    double areaWidth = 0;
    bool isConnected = false;
    Ref<Button> button;
    Ref<Display> line;
};

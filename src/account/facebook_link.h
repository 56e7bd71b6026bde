// A button on the account screen. It links the player's account to the social network, or removes an existing
// link. A line below the button shows errors, and confirms that a link has been removed.
#pragma once

#include "core/base_server.h"
#include "ui/controls/button.h"

class FacebookLink : public Display {
public:
    void build();
    // Draws the button for a section of this width. Call this again when the width has changed.
    void draw(double width);

    Text status; // the text of the line below the button

private:
    void createButton();
    void clicked();
    void loginEnded();
    // Sends a call that links the accounts (`connects`), or removes the link.
    void run(const Ref<BaseServer>& call, bool connects);
    void answered(bool connects, Answer* answer);
    void showStatus(const Text& text, int colour);

    double areaWidth = 0;
    bool isConnected = false;
    Ref<Button> button;
    Ref<Display> line;
};

// A button on the account screen. It links the player's account to the social network, or removes an existing
// link. A line below the button shows errors, and confirms that a link has been removed.
//
// In this version of the game, no new links can be made: linking always fails (see core/facebook_user.h).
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

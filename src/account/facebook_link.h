// On the account screen: the button that links the account to the social network or removes that link, in the
// right half of a width, and under it a line that tells how it went.
#pragma once

#include "core/base_server.h"
#include "ui/controls/button.h"

class FacebookLink : public Display {
public:
    void build(double width);

    Text status; // what the line says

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

// The line at the top of the hub. On the left it shows the date of the game's version, and on the right the
// choice of languages, who is logged in, and the links to log in or out.
#pragma once

#include "platform/display.h"
#include "platform/fingertip.h"

class TopLine : public Display {
public:
    static double height() { return Fingertip::widened(34); }

    struct Links {
        Callback login, signUp, profile, languages;
    };

    void build(double width, const Links& links);

private:
    double createVersionLine();
    void openUpdatePage();
    void createLoginBar(double left);
    Ref<Display> createLoginBox();
    void createLanguageButton();

    double lineWidth = 0;
    Links links;
    Ref<Display> loginBar;
};

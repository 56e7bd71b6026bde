// The line at the top of the hub: the game's version at the left; at the right the languages, who is logged
// in, and the way to log in or out.
#pragma once

#include "platform/display.h"
#include "platform/fingertip.h"

class TopLine : public Display {
public:
    static double height() { return Fingertip::widened(34); }

    // Where its links lead.
    struct Ways {
        Callback login, signUp, profile, languages;
    };

    void build(double width, const Ways& ways);

private:
    double createVersionLine();
    void openUpdatePage();
    void createLoginBar(double left);
    Ref<Display> createLoginBox();
    void createLanguageButton();

    double lineWidth = 0;
    Ways ways;
    Ref<Display> loginBar;
};

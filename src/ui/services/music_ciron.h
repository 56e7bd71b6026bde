// Names the author of a sound that has just started. It stays for nine seconds, and a click on it opens the
// author's page.
#pragma once

#include "platform/display.h"

class MusicCiron : public Display {
public:
    static constexpr double FADE_TIME = 8000, CIRON_TIME = 9000;

    // Puts a badge on the stage, unless there is nothing to tell. The kind is one of AudioController's, or 0.
    static void show(const Text& attributionText, const Text& attributionURL, int kind);

    void build(const Text& attributionText, const Text& attributionURL, int kind);

private:
    void addKindButton(int kind);
    void openPage();
    void fadeOut();

    Text address;
};

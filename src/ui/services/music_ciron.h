// A badge on the stage that names the author of a sound that has just started, or of a picture. The badge
// disappears after nine seconds. A click on it opens the author's web page, if there is one.
#pragma once

#include "platform/display.h"

class MusicCiron : public Display {
public:
    static constexpr double FADE_TIME = 8000, CIRON_TIME = 9000;

    // Shows a badge that names the author of a sound or a picture. `attributionText` is the text on the
    // badge, and a click opens the web page `attributionURL`. Shows nothing if both are empty.
    //
    // `kind` is `SOUND_VO`, `SOUND_FX` or `SOUND_MUSIC` of AudioController, or 0 for a picture.
    static void show(const Text& attributionText, const Text& attributionURL, int kind);

    void build(const Text& attributionText, const Text& attributionURL, int kind);

private:
    void addKindButton(int kind);
    void openPage();
    void fadeOut();

    Text address;
};

// A white tile with a picture and a name. It can show something about a sleuth, such as an attribute, in
// the panel that slides up from the lower edge of the screen.
#pragma once

#include "platform/display.h"

class Picture;

class ContextualSleuthInfo : public Display {
public:
    void build(double width, double height, const Text& statName, const Text& statGraphic);

private:
    void imgLoaded(const Ref<Picture>& picture);

    Rect pictureFrame;
};

// A white tile with the picture and the name of something that a sleuth is or can do.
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

// Pictures from the server that take turns in a black box, each with a caption that shows under the pointer.
#pragma once

#include "platform/picture.h"
#include "platform/timer.h"

class ImageSlider : public Display {
public:
    // Pictures without a caption may stand at the end.
    void build(const std::vector<Text>& paths, const std::vector<Text>& captions, double width,
               double height);

private:
    void addBar();
    void loadNext();
    void pictureLoaded(const Ref<Picture>& picture);
    void showCurrent();
    void showCaption(const Text& caption);
    void hideCaption() { removeChildNamed("tooltip"); }

    void turn(int step);
    void turnByButton(int step);
    void startTurning();
    void stopTurning();

    std::vector<Text> paths, captions;
    double boxWidth = 0, boxHeight = 0;
    std::vector<Ref<Display>> pictures;
    size_t current = 0;
    Ref<Display> shown, counter;
    Ref<Timer> turning; // while it is on the stage, with all its pictures
};

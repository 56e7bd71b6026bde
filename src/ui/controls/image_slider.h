// A slide show: pictures from the server, one after the other, in a black box. Each picture can have a
// caption, which appears when the player points at the picture.
#pragma once

#include "platform/picture.h"
#include "platform/timer.h"

class ImageSlider : public Display {
public:
    // `captions` may be shorter than `paths`: the last pictures then have no caption.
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
    Ref<Timer> turning; // runs while the slider is on the stage and all pictures are loaded
};

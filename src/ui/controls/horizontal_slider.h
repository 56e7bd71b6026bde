// A progress bar that shows how far a voice has read a text aloud. The player can't move its knob.
//
// All texts share one slider. When a text with a voice is shown, it calls `setupSlider` to place the slider.
#pragma once

#include "ui/controls/sliced_bar.h"

class HorizontalSlider : public Display {
public:
    static double scrollbarHeight(); // height of the track in the current theme

    void build();

    // Adds the slider to `container`, with a track as long as `width`. The slider shows how far a voice has
    // read a text aloud: `value` is the time that has passed, and `total` the time for the whole text, both
    // in milliseconds.
    void setupSlider(const Ref<Display>& container, double x, double y, double width, double value = 0,
                     double total = 0);
    // Removes the slider from the screen, until the next `setupSlider`.
    void hideSlider() { removeFromParent(); }

    double value() const { return sbValue; }
    void setValue(double value);
    double total() const { return sbTotal; }
    void setTotal(double total);

private:
    void placeKnob();

    double length = 0, knobLength = 0;
    double sbValue = 0, sbTotal = 0;
    Ref<SlicedBar> track, knob;
};

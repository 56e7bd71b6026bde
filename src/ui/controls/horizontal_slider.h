// A progress bar for texts that are read aloud: a knob on a track shows how far the voice has got. The player
// can't move the knob. All texts share one slider, and the text that is shown puts it in place with
// `setupSlider`.
#pragma once

#include "ui/controls/sliced_bar.h"

class HorizontalSlider : public Display {
public:
    static double scrollbarHeight(); // height of the track in the current theme

    void build();

    // Adds the slider to `container`, with a track as long as `width`. `value` is how far the voice has got,
    // and `total` how long the whole text takes.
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

// Shows how far a voice has read a text: a knob on a track. It is only looked at. One slider serves all
// texts: each puts it where it wants it.
#pragma once

#include "ui/controls/sliced_bar.h"

class HorizontalSlider : public Display {
public:
    static double scrollbarHeight(); // of the theme in force

    void build();

    // Puts it into a display; the width is the track's length. From then on it is seen, while it is visible.
    void setupSlider(const Ref<Display>& container, double x, double y, double width, double value = 0,
                     double total = 0);
    // Until the next setup.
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

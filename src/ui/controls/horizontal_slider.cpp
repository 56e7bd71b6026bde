/*
 * Shows progress with a knob on a track; `build` must run before `setupSlider` and the setters,
 * because they place the bars that it creates from the theme's pictures.
 */
#include "ui/controls/horizontal_slider.h"

#include "ui/theme/ui_theme_controller.h"

void HorizontalSlider::build() {
    using Slices = SlicedBar::Slices;
    const auto& theme = *Global::UIController;
    track =
        make<SlicedBar>(Slices{theme.scrollBaseLeft, theme.scrollBaseLeftRight, theme.scrollBaseRight}, true);
    knob = make<SlicedBar>(Slices{theme.scrollLeft, theme.scrollLeftRight, theme.scrollRight}, true);
    knobLength = 2 * (knob->startLength() + knob->endLength());
    knob->setLength(knobLength);
    addChild(track);
    addChild(knob);
}

void HorizontalSlider::setupSlider(const Ref<Display>& container, double x, double y, double width,
                                   double value, double total) {
    length = width;
    track->setLength(length);
    sbValue = value;
    sbTotal = total;
    placeKnob();
    moveTo(x, y);
    container->addChild(Ref<Display>(this));
}

void HorizontalSlider::setValue(double value) {
    sbValue = value;
    placeKnob();
}

void HorizontalSlider::setTotal(double total) {
    sbTotal = total;
    placeKnob();
}

void HorizontalSlider::placeKnob() {
    // A total of 0 leaves the knob at the start, and a value beyond the total stops it at the end.
    double played = sbTotal > 0 ? std::clamp(sbValue / sbTotal, 0.0, 1.0) : 0;
    // The knob's own length is taken off, so that it never sticks out: with a track of 300, a knob
    // of 20 and 1500 of 6000 ms, it is at (300 - 20) * 0.25 = 70.
    knob->setX((length - knobLength) * played);
}

double HorizontalSlider::scrollbarHeight() {
    const auto& picture = Global::UIController->scrollBaseLeftRight;
    return picture ? picture->height : 0;
}

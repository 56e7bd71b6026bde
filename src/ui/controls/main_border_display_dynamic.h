// The theme's frame of eight pictures round boxes and panels. Content stands inside by the line's width.
#pragma once

#include "core/lifetime.h"
#include "core/screen_contracts.h"
#include "platform/display.h"

class MainBorderDisplayDynamic : public Display, public mainDisplayDynamicInterface {
public:
    void bounds(double width, double height) override;

    // Of the frame drawn last; 0 before there is one.
    static double getLineWidth() { return lineWidth; }

private:
    static inline OfRun<double> lineWidth = 0;
};

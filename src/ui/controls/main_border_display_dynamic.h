// The theme's frame for boxes and panels.
//
// `bounds` draws the frame for a panel of the given size. The frame covers the edges of the panel, so leave a
// margin of `getLineWidth()` around the panel's content.
#pragma once

#include "core/lifetime.h"
#include "core/screen_contracts.h"
#include "platform/display.h"

class MainBorderDisplayDynamic : public Display, public mainDisplayDynamicInterface {
public:
    void bounds(double width, double height) override;

    // Returns the thickness of the frame that was drawn last. 0 if no frame has been drawn yet.
    static double getLineWidth() { return lineWidth; }

private:
    static inline OfRun<double> lineWidth = 0;
};

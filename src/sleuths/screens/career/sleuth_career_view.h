// A window with the career of a sleuth: on the left their details and attributes, on the right the stories
// that they have finished.
#pragma once

#include "platform/display.h"
#include "sleuths/model/sleuth_instance.h"

class SleuthCareerView : public Display {
public:
    // Draws the window on a dim layer, which fills the given box. A click on the layer calls `onLayerClick`.
    // The window's "X" removes everything that this function has drawn.
    void createCareerView(double x, double y, double width, double height, const Ref<SleuthInstance>& sleuth,
                          const Callback& onLayerClick);
};

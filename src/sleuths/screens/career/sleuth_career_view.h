// The career of a sleuth as one of their saved plays knows it: a window with details and level at the left,
// and the stories that they have finished at the right.
#pragma once

#include "platform/display.h"
#include "sleuths/model/sleuth_instance.h"

class SleuthCareerView : public Display {
public:
    // The first four values are the place of the dim layer. Its "X" leaves the view empty.
    void createCareerView(double x, double y, double width, double height, const Ref<SleuthInstance>& sleuth,
                          const Callback& onLayerClick);
};

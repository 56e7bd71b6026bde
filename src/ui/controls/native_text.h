// Where the player of a phone types: a line of the platform's own, which raises the soft keyboard, in a frame
// that floats over everything.
#pragma once

#include "platform/text_field.h"

class NativeText : public Display {
public:
    // The height follows from the letters.
    void build(double width, bool displayAsPassword, int numberOfLines = 1);

    // A still picture stands in the field's place, until it is thawed.
    void freeze();
    void unfreeze();

    Ref<TextField> field;

private:
    Ref<Display> snapshot;
};

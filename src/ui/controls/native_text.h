// The larger text field that an Input opens on a phone, so that the player types there. It has a frame and is
// shown above everything else, and its focus raises the soft keyboard.
#pragma once

#include "platform/text_field.h"

class NativeText : public Display {
public:
    // Builds a field as wide as `width`. The height follows from the font and the number of lines.
    void build(double width, bool displayAsPassword, int numberOfLines = 1);

    // Hides the field and shows a still picture of it, until `unfreeze` is called.
    void freeze();
    void unfreeze();

    Ref<TextField> field;

private:
    Ref<Display> snapshot;
};

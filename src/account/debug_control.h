// For the author of a story: the value of every flag, or whether each clue is known, as they are at the
// moment of the choice. It lies on the stage, over the case screen.
#pragma once

#include "platform/display.h"

class ControlEvent;
class ScrolledList;

class DebugControl : public Display {
public:
    void build(double width, double height);

private:
    void getSelectedInfo(ControlEvent& event);
    void showLines(const Text& choice);

    Weak<ScrolledList> list;
};

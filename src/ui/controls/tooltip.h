// The small bubble that a button shows beside itself while the pointer is over it.
#pragma once

#include "platform/display.h"
#include "text/text_font.h"

class ToolTipData {
public:
    static constexpr unsigned RIGHT = 0, LEFT = 1, TOP = 2, BOTTOM = 3, TOP_RIGHT = 4, TOP_LEFT = 5,
                              BOTTOM_RIGHT = 6, BOTTOM_LEFT = 7;

    Text ToolTipText; // without one there is no tooltip
    int ToolTipBackgroundColor = 0x000000;
    double toolTipOpacity = 0.8;
    Ref<TextFont> toolTipTextFont; // a pale yellow one when none is given
    unsigned ToolTipPosition = RIGHT;
};

class ToolTip : public Display {
public:
    void build(const ToolTipData& data, const Display& owner);

    Point place; // of its corner, in the owner's coordinates
};

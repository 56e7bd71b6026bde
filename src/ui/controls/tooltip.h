// The small bubble with a text that a button shows beside itself while the pointer is over it.
#pragma once

#include "platform/display.h"
#include "text/text_font.h"

class ToolTipData {
public:
    static constexpr unsigned RIGHT = 0, LEFT = 1, TOP = 2, BOTTOM = 3, TOP_RIGHT = 4, TOP_LEFT = 5,
                              BOTTOM_RIGHT = 6, BOTTOM_LEFT = 7;

    Text ToolTipText; // empty: there is no tooltip
    int ToolTipBackgroundColor = 0x000000;
    double toolTipOpacity = 0.8;
    Ref<TextFont> toolTipTextFont; // empty: a yellow font in the normal size
    unsigned ToolTipPosition = RIGHT;
};

class ToolTip : public Display {
public:
    void build(const ToolTipData& data, const Display& owner);

    Point place; // where the bubble's top-left corner goes, in the button's coordinates
};

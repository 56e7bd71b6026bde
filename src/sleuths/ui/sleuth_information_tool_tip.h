// A hover box about a profession or a reward. It shows the name, a text and, for a profession, the attributes
// that a sleuth starts with.
#pragma once

#include "platform/display.h"

class SleuthInformationToolTip : public Display {
public:
    void build(double width, const Text& textName, const Text& description, bool caseRewards = false,
               const Text& profession = "0");
    // Draws the box again in this width. Ignores `height`, because the box is always as high as its content.
    void bounds(double width, double height);

private:
    void drawToolTip(double width);

    Text textName, description, profession;
    bool caseRewards = false;
};

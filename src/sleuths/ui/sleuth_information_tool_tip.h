// What a profession or a reward is, for a hover box: its name, a text and, of a profession, what it brings of
// each attribute.
#pragma once

#include "platform/display.h"

class SleuthInformationToolTip : public Display {
public:
    void build(double width, const Text& textName, const Text& description, bool caseRewards = false,
               const Text& profession = "0");
    // Draws it anew. It is as high as it needs to be.
    void bounds(double width, double height);

private:
    void drawToolTip(double width);

    Text textName, description, profession;
    bool caseRewards = false;
};

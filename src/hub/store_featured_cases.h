// The store's carousel: the covers of the featured stories, one in view at a time. The next one slides in
// every few seconds, or at once when its dot is clicked.
#pragma once

#include "case/model/case.h"
#include "hub/case_control.h"
#include "platform/timer.h"

class StoreFeaturedCases : public Display {
public:
    static std::vector<Ref<Case>> stories();

    // With a line for the name of the story in view, below the covers.
    void build(double width, double height);

private:
    void generatePlaceholdersAndContent();
    void addDots();
    void showNext();
    void clickCircleButton(int slide);
    void bringIn(int slide);
    void showName();

    struct Slide {
        Ref<CaseControl> cover;
        Text name;
    };

    double frameWidth = 0, frameHeight = 0, dotDistance = 0;
    std::vector<Slide> featuredCases;
    int currentHighlightSpot = 0; // the slide in view
    Ref<Display> frame, slides, highlight, nameLine;
    Ref<Timer> imageTimer;
};

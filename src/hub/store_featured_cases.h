// The covers of the featured stories in the store, of which one is shown at a time. Every few seconds the
// next cover slides in. A click on one of the dots brings its cover at once.
#pragma once

#include "case/model/case.h"
#include "hub/case_control.h"
#include "platform/timer.h"

class StoreFeaturedCases : public Display {
public:
    static std::vector<Ref<Case>> stories();

    // The height includes a line below the cover, which has the story's name.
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
    int currentHighlightSpot = 0; // the index of the cover that is shown
    Ref<Display> frame, slides, highlight, nameLine;
    Ref<Timer> imageTimer;
};

// The covers of the featured stories in the store, of which one is shown at a time. Every few seconds the
// next cover slides in, unless the pointer is on the present one. A click on one of the dots brings its cover
// at once.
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
    bool isPointerOnStory() const;
    void showNext();
    void keepCover(int slide);
    void clickCircleButton(int slide);
    void show(int slide);
    void bringIn(int slide);
    void showName(int slide);

    struct Slide {
        Ref<CaseControl> cover;
        Text name;
    };

    double frameWidth = 0, frameHeight = 0, dotDistance = 0;
    std::vector<Slide> featuredCases;
    int currentHighlightSpot = 0; // the index of the cover that is shown
    bool isChosen = false;        // the player has brought in this cover with its dot
    Ref<Display> frame, slides, dots, highlight, nameLine;
    Ref<Timer> imageTimer;
};

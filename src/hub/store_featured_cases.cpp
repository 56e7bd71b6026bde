#include "hub/store_featured_cases.h"

#include "case/catalogue/case_tag.h"
#include "case/catalogue/story_certifications.h"
#include "core/global.h"
#include "core/report.h"
#include "core/utility_functions.h"
#include "platform/fingertip.h"
#include "platform/tween.h"
#include "text/common_texts.h"
#include "ui/controls/store_ui.h"

using namespace StoreUI;

namespace {

constexpr double INTERVAL = 4000, SLIDE_SECONDS = 0.5;
constexpr double DOT_RADIUS = 7, DOT_DISTANCE = 26, DOTS_HEIGHT = 40;

Ref<Display> makeDot(int colour, double room) {
    auto dot = make<Display>();
    // Draw an invisible box around the dot, so that a finger can hit it.
    dot->drawRect({-room / 2, -DOTS_HEIGHT / 2, room, DOTS_HEIGHT}, UNSEEN);
    dot->drawCircle({0, 0}, DOT_RADIUS, {.fill = colour, .line = BRASS, .lineWidth = 1.5});
    return dot;
}

} // namespace

std::vector<Ref<Case>> StoreFeaturedCases::stories() {
    std::vector<Ref<Case>> featured;
    for (const auto& row : TaggedCase::taggedCaseDict) {
        if (row->tagID != CaseTag::FEATURED) continue;
        auto story = Case::latestVersionOfCasesDictionary.find(row->caseID);
        if (story && UtilityFunctions::filterRating(*story)) featured.push_back(story);
    }
    return featured;
}

void StoreFeaturedCases::build(double width, double height) {
    frameWidth = width;
    frameHeight = height - NAME_HEIGHT;
    guarded("Store.StoreFeaturedCases", "generatePlaceholdersAndContent",
            [&] { generatePlaceholdersAndContent(); });
}

void StoreFeaturedCases::generatePlaceholdersAndContent() {
    frame = StoreUI::frame(frameWidth, frameHeight);
    addChild(frame);

    slides = make<Display>();
    frame->addChild(slides);
    for (const auto& story : stories()) {
        auto cover = make<CaseControl>(story->Graphic, story->ID, frameWidth, frameHeight);
        cover->on("enter", {this, &StoreFeaturedCases::keepCover, int(featuredCases.size())});
        slides->addChild(cover);
        featuredCases.push_back({cover, story->Name});
    }
    if (featuredCases.empty())
        return font(TextLibrary::LARGE)
            ->printCentered(frame, TextIDs::getText(TextIDs::NoInformation), frameWidth, frameHeight);
    featuredCases[0].cover->moveToTop();
    nameLine = make<Display>();
    addChild(nameLine);
    showName(0);
    if (featuredCases.size() < 2) return;
    addDots();
    imageTimer = every(INTERVAL, {this, &StoreFeaturedCases::showNext});
}

void StoreFeaturedCases::addDots() {
    dots = make<Display>();
    const int count = int(featuredCases.size());
    dotDistance = std::min(Fingertip::widened(DOT_DISTANCE), frameWidth / count);
    for (int i = 0; i < count; ++i) {
        auto dot = makeDot(BACKDROP, dotDistance);
        dot->name = textOf(i);
        dot->moveTo(i * dotDistance, 0);
        makeClickable(dot, {this, &StoreFeaturedCases::clickCircleButton, i});
        dots->addChild(dot);
    }
    highlight = makeDot(GOLD, dotDistance);
    dots->addChild(highlight);
    dots->moveTo((frameWidth - (count - 1) * dotDistance) / 2, frameHeight - DOTS_HEIGHT / 2);
    frame->addChild(dots);
}

// Returns whether the pointer is where a click opens the visible story: on its cover or on its name.
bool StoreFeaturedCases::isPointerOnStory() const {
    return Global::stage->hasPointer() &&
           Rect{0, 0, frameWidth, frameHeight + NAME_HEIGHT}.contains(pointer()) &&
           !dots->measured().contains(dots->pointer());
}

// Brings in the next cover, unless the pointer is on the present one. Otherwise a click could open a story
// that has just slid under the pointer.
void StoreFeaturedCases::showNext() {
    if (isPointerOnStory()) return;
    isChosen = false;
    bringIn((currentHighlightSpot + 1) % int(featuredCases.size()));
}

// Puts a cover back to the top if the pointer comes onto it while the next one slides over it. Does nothing
// if the player has chosen the next one with its dot.
void StoreFeaturedCases::keepCover(int slide) {
    if (slide == currentHighlightSpot || isChosen) return;
    stopTweens(featuredCases[size_t(currentHighlightSpot)].cover);
    show(slide);
    showName(slide);
}

void StoreFeaturedCases::clickCircleButton(int slide) {
    imageTimer->stop();
    isChosen = true;
    bringIn(slide);
    imageTimer->start();
}

void StoreFeaturedCases::showName(int slide) {
    const Slide& named = featuredCases[size_t(slide)];
    nameLine->removeChildren();
    nameLine->addChild(named.cover->nameLine(named.name, {0, frameHeight, frameWidth, NAME_HEIGHT}));
}

void StoreFeaturedCases::show(int slide) {
    currentHighlightSpot = slide;
    highlight->setX(slide * dotDistance);
    featuredCases[size_t(slide)].cover->moveToTop();
}

void StoreFeaturedCases::bringIn(int slide) {
    show(slide);
    // Change the name when the cover has arrived. Until then, the previous cover is still in view.
    tween(featuredCases[size_t(slide)].cover, Property::x, frameWidth, 0, SLIDE_SECONDS, Easing::strongIn,
          {this, &StoreFeaturedCases::showName, slide});
}

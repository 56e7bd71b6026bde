/*
 * Shows the covers of featured stories as slides, with the current story's name below them. The
 * covers lie on top of each other in one clipped frame, in the same order as `featuredCases`, so
 * that one index picks cover, name and dot. A timer and the dots both lead to `bringIn`, which
 * sets `currentHighlightSpot` and updates all three.
 */
#include "hub/storefeaturedcases.h"

#include "case/model/case.h"
#include "core/report.h"
#include "core/utilityfunctions.h"
#include "hub/casecontrol.h"
#include "hub/casetag.h"
#include "hub/storelook.h"
#include "platform/tween.h"
#include "text/textids.h"

namespace {

constexpr double INTERVAL = 4000, SLIDE_SECONDS = 0.5;
constexpr double DOT_RADIUS = 7, DOT_DISTANCE = 26;

} // namespace

void StoreFeaturedCases::build(double width, double height) {
    frameWidth = width;
    frameHeight = height - StoreLook::NAME_HEIGHT;
    guarded("Store.StoreFeaturedCases", "generatePlaceholdersAndContent",
            [&] { generatePlaceholdersAndContent(); });
}

void StoreFeaturedCases::generatePlaceholdersAndContent() {
    frame = make<Display>();
    auto shape = make<Display>();
    for (const auto& each : {frame, shape})
        each->drawRoundRect({0, 0, frameWidth, frameHeight}, 6, {.fill = 0});
    frame->addChild(shape);
    frame->setMask(shape);
    addChild(frame);

    slides = make<Display>();
    frame->addChild(slides);
    for (const auto& row : TaggedCase::taggedCaseDict) {
        if (row->tagID != CaseTag::FEATURED) continue;
        auto story = Case::latestVersionOfCasesDictionary.find(row->caseID);
        if (!story || !UtilityFunctions::filterRating(*story)) continue;
        auto cover = make<CaseControl>(story->Graphic, story->ID, frameWidth, frameHeight);
        slides->addChild(cover);
        featuredCases.push_back({cover, story->Name});
    }
    // Without any story, only the notice is shown. `nameLine` and `highlight` are not made and no
    // timer starts, so nothing can index the empty list.
    if (featuredCases.empty())
        return StoreLook::font(TextLibrary::NORMAL)
            ->printCentered(frame, TextIDs::getText(TextIDs::NoInformation), frameWidth, frameHeight);
    // The cover added last would otherwise lie over the others.
    featuredCases[0].cover->moveToTop();
    nameLine = make<Display>();
    addChild(nameLine);
    showName();
    // A single cover needs no dots and no timer. `highlight` stays unset then, which is fine
    // because only they call `bringIn`.
    if (featuredCases.size() < 2) return;
    addDots();
    startTimer();
    on("removedFromStage", {this, &StoreFeaturedCases::stopTimer});
}

void StoreFeaturedCases::addDots() {
    auto dots = make<Display>();
    const Paint rim{.line = HeaderButton::buttonTextColor, .lineWidth = 1.5};
    for (size_t i = 0; i < featuredCases.size(); ++i) {
        auto dot = make<Display>();
        dot->name = textOf(int(i));
        Paint dark = rim;
        dark.fill = 0x0A0405;
        dot->drawCircle({0, 0}, DOT_RADIUS, dark);
        dot->moveTo(double(i) * DOT_DISTANCE, 0);
        dot->on("click", {this, &StoreFeaturedCases::clickCircleButton, int(i)});
        StoreLook::showButtonCursor(dot);
        dots->addChild(dot);
    }
    // One bright dot lies over the dark ones, and `bringIn` moves it, so the dark dots never have
    // to be redrawn.
    highlight = make<Display>();
    Paint light = rim;
    light.fill = HeaderButton::selectedButtonTextColor;
    highlight->drawCircle({0, 0}, DOT_RADIUS, light);
    dots->addChild(highlight);
    // Centres the row by the distance between the first and the last dot: three dots span 52, so
    // in a frame 400 wide the first one is centred at 174.
    dots->moveTo((frameWidth - double(featuredCases.size() - 1) * DOT_DISTANCE) / 2, frameHeight - 18);
    frame->addChild(dots);
}

void StoreFeaturedCases::startTimer() { imageTimer = every(INTERVAL, {this, &StoreFeaturedCases::showNext}); }

// Starts over after the last slide: with three slides, 2 leads to (2 + 1) % 3 = 0.
void StoreFeaturedCases::showNext() { bringIn((currentHighlightSpot + 1) % int(featuredCases.size())); }

void StoreFeaturedCases::clickCircleButton(int slide) {
    // Restarting the timer gives the chosen slide a full `INTERVAL`, however soon the next change
    // was due.
    stopTimer();
    bringIn(slide);
    startTimer();
}

void StoreFeaturedCases::showName() {
    nameLine->removeChildren();
    StoreLook::printStoryName(nameLine, featuredCases[size_t(currentHighlightSpot)].name,
                              {0, frameHeight, frameWidth, StoreLook::NAME_HEIGHT});
}

void StoreFeaturedCases::bringIn(int slide) {
    currentHighlightSpot = slide;
    showName();
    highlight->setX(slide * DOT_DISTANCE);
    const Ref<Display>& cover = featuredCases[size_t(slide)].cover;
    // The cover has to be on top before it moves, because it slides in from the right edge over
    // the previous one, which stays in place beneath it.
    cover->moveToTop();
    tween(cover, Property::x, frameWidth, 0, SLIDE_SECONDS, Easing::strongIn);
}

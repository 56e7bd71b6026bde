/*
 * Puts the column with the sleuth's details and the shelf with their finished stories side by side
 * in one window, over a dim layer that reports clicks to the caller.
 */
#include "sleuths/screens/career/sleuth_career_view.h"

#include "sleuths/screens/career/sleuth_career_stats.h"
#include "sleuths/screens/career/sleuth_case_history.h"
#include "sleuths/ui/sleuth_ui.h"
#include "text/common_texts.h"

using namespace StoreUI;
using namespace SleuthUI;

void SleuthCareerView::createCareerView(double x, double y, double width, double height,
                                        const Ref<SleuthInstance>& sleuth, const Callback& onLayerClick) {
    constexpr double CLOSE = 20;
    put(*this, dimLayer(width, height, 0.3), x, y)->on("click", onLayerClick);
    // A width of 1000 gives a window of 900 and a left column of 225. The history starts at 226
    // and is 674 wide, which leaves a gap of 1 between the two.
    const double windowWidth = std::round(0.9 * width), windowHeight = std::round(0.9 * height),
                 columnWidth = std::round(windowWidth / 4);
    auto window = putInMiddle(*this, plate(windowWidth, windowHeight, 4), {x, y, width, height});
    window->addChild(make<SleuthCareerStats>(sleuth, columnWidth, windowHeight, false));
    put(*window,
        make<SleuthCaseHistory>(sleuth, windowWidth - columnWidth - 1, windowHeight, windowHeight, false),
        columnWidth + 1, 0);
    // Added last, so that the button lies above the history, whose top right corner it overlaps.
    put(*window, signButton("X", CLOSE, {this, &Display::removeChildren}, TextIDs::getText(TextIDs::Close)),
        windowWidth - CLOSE - 2, 2);
}

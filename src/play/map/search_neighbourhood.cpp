/*
 * Shows a box with a moving light while a search goes on, then lets the neighbourhood's script or
 * a plain sentence give the result. `entered` starts a timer for the light and, separately, a
 * delayed call of `runChecks`. `show` stores the step and its text, and `draw` rebuilds the box
 * from them, so a change of size can redraw it at any step. The light's position depends only on
 * `ticks`, so a redraw doesn't set it back.
 */
#include "play/map/search_neighbourhood.h"

#include "case/model/map/location.h"
#include "case/model/map/neighbourhood.h"
#include "core/loader_utility.h"
#include "play/main_screen_dynamic.h"
#include "play/map/moves.h"
#include "play/map/texts.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/ui/framed_panel.h"
#include "script/switches.h"
#include "text/common_texts.h"

using namespace PlayUI;

namespace {

// The search takes 300 * 12 = 3600 milliseconds, for the light and for the delayed call alike.
constexpr int TICK = 300, TICKS = 12;
constexpr int SQUARES = 5;
constexpr double SQUARE = 20, GAP = 10;

} // namespace

void SearchNeighbourhood::bounds(double width, double height) {
    slotWidth = width;
    slotHeight = height;
    draw();
}

void SearchNeighbourhood::entered() {
    const auto location = Location::getLocationByID(Moves::here());
    const auto neighbourhood =
        location ? Neighbourhood::getNeighbourhoodByID(location->cityNeighbourhoodID) : nullptr;
    // Without a neighbourhood there is nothing to wait for, so the result shows at once and no
    // script runs.
    if (!neighbourhood) return show(Step::result, TextIDs::getText(TextIDs::NeighbourhoodSentence1) + ".");
    show(Step::searching, neighbourhood->name());
    make<Timer>(TICK, TICKS, Callback{this, &SearchNeighbourhood::timerHandler})->start();
    auto search = make<Search>();
    // Keep the id from the start of the search, because the sleuth may be elsewhere when
    // `runChecks` looks for the script.
    search->neighbourhoodID = neighbourhood->neighbourhoodID;
    search->screen = this;
    // Tied to the main screen and not to this one, so that the call still comes after the player
    // has opened another screen.
    after(TICK * TICKS, {whileOnStage(Global::mainScreenDynamic), &runChecks, search});
}

void SearchNeighbourhood::runChecks(const Ref<Search>& search) {
    // Null if the screen is gone by now, so check it before each use.
    const Ref<SearchNeighbourhood> screen = search->screen;
    if (auto script = Moves::scriptOfState(TextEntity::NEIGHBOURHOOD, search->neighbourhoodID,
                                           InGameScript::NEIGHBOURHOOD_SEARCH)) {
        // Remove the box before the script runs, so that it doesn't stay on screen beside what the
        // script shows.
        if (screen) screen->show(Step::toldByScript);
        Moves::run(script);
        // Reads the switch and clears it in one step, so that one script's request doesn't carry
        // over to the next search. If it was true, the box below still says that nothing was
        // found.
        if (!std::exchange(Switches::search.continueAfterScript, false)) {
            // Forget a quiz that the player has left, because what was found may lead to other questions.
            if (const auto shown = MainScreenDynamic::shown()) shown->mainOverlay->unfinishedQuiz = {};
            return;
        }
    }
    if (screen) screen->show(Step::result, TextIDs::getText(TextIDs::UnabletoFindAnything) + ".");
}

void SearchNeighbourhood::show(Step next, const Text& words) {
    step = next;
    text = words;
    if (!hasLeft()) draw();
}

void SearchNeighbourhood::closeScreen() {
    if (auto screen = MainScreenDynamic::shownUnlessEnded()) {
        screen->clearControlsFromOverlay();
        screen->backToMap();
        screen->mainOverlay->resumeQuiz();
    }
    // This runs even if no main screen is shown. Only the Okay button leads here, so a search
    // whose result the script tells doesn't get this far.
    InGameScript::triggerCaseScript(CASE_POSTSEARCH);
}

// --- the box ---

void SearchNeighbourhood::draw() {
    removeChildren();
    if (step == Step::toldByScript) return;
    const bool isResult = step == Step::result;
    const Text title =
        TextIDs::getText(isResult ? TextIDs::NeighbourhoodSearch : TextIDs::SearchingNeighbourhood);
    const auto titleFont = font(TextLibrary::XLARGE, IVORY);
    const auto foot = isResult
                          ? Ref<Display>(textButton(TextIDs::getText(TextIDs::Okay),
                                                    {this, &SearchNeighbourhood::closeScreen},
                                                    {TextIDs::getText(TextIDs::Okay), ToolTipData::BOTTOM}))
                          : progressRow();
    foot->name = isResult ? "okayButton" : "progress";
    foot->closesWindow = isResult;

    // On a small screen, make the box large enough for its text.
    const double width = std::round(std::max(0.4 * slotWidth, titleFont->getTextBoundaries(title).width +
                                                                  2 * FramedPanel::TITLE_MARGIN + GAP));
    const auto words = printed(text, typewriterFont(TextLibrary::LARGE, IVORY), 0.8 * width);
    const double wordsTop = FramedPanel::PADDING + titleFont->lineHeight() + (isResult ? 2 * GAP : GAP);
    // The foot starts at 60% of the box's least height, or lower if the text needs more room. With
    // a `slotHeight` of 600, that is at least 144 in a box at least 240 high. The height is worked
    // out last because it depends on this.
    const double footTop = std::round(std::max(0.6 * 0.4 * slotHeight, wordsTop + words->height() + 2 * GAP));
    const double height = std::round(std::max(0.4 * slotHeight, footTop + foot->height() + 3 * GAP));

    auto box = make<FramedPanel>(
        width, height,
        Ground{.picture = LoaderUtility::getLoadedImage("MessageBox2.jpg"), .pictureOpacity = 0.4});
    box->showOver(*this, slotWidth, slotHeight, 0.1);
    box->addTitle(title, titleFont);
    putInMiddle(*box, words, {0, wordsTop, width, 0});
    putInMiddle(*box, foot, {0, footTop, width, 0});
}

Ref<Display> SearchNeighbourhood::progressRow() {
    auto row = make<Display>();
    for (int i = 0; i < SQUARES; ++i)
        row->drawRect({i * (SQUARE + GAP), 0, SQUARE, SQUARE}, {.fill = NIGHT, .line = DULL_BRASS});
    litSquare = put(*row, make<Display>(), 0, 0);
    litSquare->name = "litSquare";
    litSquare->drawRect({0, 0, SQUARE, SQUARE}, {.fill = OLD_PAPER});
    // Place it at once, because a redraw in the middle of a search makes a new square, which would
    // otherwise wait at the left end for the next tick.
    placeLitSquare();
    return row;
}

void SearchNeighbourhood::timerHandler() {
    ++ticks;
    // `draw` removes the row when the search ends, so the square may be gone when a tick comes.
    if (litSquare) placeLitSquare();
}

// Places the lit square. While the search goes on, it moves along a row of squares, step by step to the last
// one and back.
void SearchNeighbourhood::placeLitSquare() {
    constexpr int LAST = SQUARES - 1;
    // The pattern repeats every 8 ticks: tick 3 gives square 3, tick 4 the last square, 4, tick 5
    // square 3 again, and tick 8 square 0. Squares are 30 apart, so square 4 is at x = 120.
    litSquare->setX((LAST - std::abs(LAST - ticks % (2 * LAST))) * (SQUARE + GAP));
}

/*
 * Redraws the whole store whenever its size or its list of stories changes. `caseArray` holds the
 * stories to list, and must be filled before `createInterface` runs. `lastSearchedText` tells
 * whether they are the results of a search, so the two change together. The featured stories and
 * the spotlight are looked up in the catalogue and don't depend on the search.
 */
#include "hub/store_interface.h"

#include "case/catalogue/case_tag.h"
#include "case/catalogue/story_certifications.h"
#include "core/base_server.h"
#include "core/global.h"
#include "core/report.h"
#include "core/utility_functions.h"
#include "hub/case_control.h"
#include "hub/store_featured_cases.h"
#include "hub/texts.h"
#include "play/init_main_screen_dynamic.h"
#include "sleuths/screens/texts.h"
#include "ui/controls/store_ui.h"
#include "ui/loading/splash_game_load_display.h"
#include "ui/store/store_case_list.h"

using namespace StoreUI;

namespace {

constexpr auto LIVE_SPOTLIGHT_TAG = "38", DEBUG_SPOTLIGHT_TAG = "47";
constexpr double COVER_ASPECT = 4.0 / 3;

// The tagged id is looked up in two ways: as a key of the dictionary, and as the `sourceCaseID`
// that the revisions of a story share. A revision found in the second way replaces the first find
// if its number is 0 or more, and the highest number wins. Returns an empty reference if there is
// no tagged row, or if the rating filter leaves nothing.
Ref<Case> spotlightStory() {
    auto row = TaggedCase::taggedCaseDict.first(
        &TaggedCase::tagID, BaseServer::debugMode ? DEBUG_SPOTLIGHT_TAG : LIVE_SPOTLIGHT_TAG);
    if (!row) return {};
    auto best = Case::CaseDictionary.find(row->caseID);
    if (best && !UtilityFunctions::filterRating(*best)) best = nullptr;
    double bestNumber = -1;
    for (const auto& story : Case::CaseDictionary) {
        if (story->sourceCaseID != row->caseID) continue;
        // Compared as numbers, revision 10 comes after revision 2. As text, it would come before
        // it.
        const double number = leadingInteger(story->revisionNumber);
        // For equal numbers, the revision found first stays. Written this way, the test also skips
        // a NaN, which `number <= bestNumber` would let through.
        if (!(number > bestNumber) || !UtilityFunctions::filterRating(*story)) continue;
        best = story;
        bestNumber = number;
    }
    return best;
}

// Nothing waits for these covers. They are requested only so that loading starts early.
void ignoreCover() {}

// Leaves a margin at the top and at both sides, but none at the bottom, where the line with the
// story's name ends at the panel's edge. `createInterface` counts on this when it works out the
// height of the panels.
Rect belowTitle(const Rect& panel) {
    return {panel.x + MARGIN, panel.y + TITLE_HEIGHT + MARGIN, panel.width - 2 * MARGIN,
            panel.height - TITLE_HEIGHT - MARGIN};
}

void drawPanelWithTitle(const Ref<Display>& display, const Rect& box, const Text& title) {
    drawTitledPanel(display, box);
    auto titleFont = font(TextLibrary::LARGE);
    titleFont->print(display, title, box.x + MARGIN, box.y + (TITLE_HEIGHT - titleFont->lineHeight()) / 2);
}

} // namespace

// Reads the catalogue's dictionaries, so it has nothing to request until they are filled.
void StoreInterface::askForCovers() {
    auto stories = StoreFeaturedCases::stories();
    if (auto story = spotlightStory()) stories.push_back(story);
    for (const auto& story : stories)
        AsyncAssetLoader::fastLoadAsset(story->Graphic, Global::stage->stageWidth, Global::stage->stageHeight,
                                        {&ignoreCover});
}

void StoreInterface::MarketPlaceModuleResize(double width, double height) {
    sizeWidth = width;
    sizeHeight = height;
    // During a search, `caseArray` holds the results, and reading the catalogue again would
    // replace them with all stories.
    if (!lastSearchedText.isSet()) getCases();
    createInterface(lastSearchedText.isSet());
}

void StoreInterface::getCases() {
    guarded("Store.StoreInterface", "getCases", [&] {
        // Start from an empty list, because this runs again at each resize without a search, and
        // the stories would pile up.
        caseArray.clear();
        for (const auto& story : Case::latestVersionOfCasesDictionary)
            if (UtilityFunctions::filterRating(*story)) caseArray.push_back(story);
    });
}

void StoreInterface::getCustomCasesAndRedraw(const std::vector<Ref<Case>>& cases, const Text& searchedText) {
    // Set this before the redraw, because the title of the list prints it.
    lastSearchedText = searchedText;
    caseArray = cases;
    createInterface(true);
    scrollToList();
}

void StoreInterface::revertFilteredResults() {
    // Forget the search first. Otherwise the next resize would still treat the list as search
    // results.
    lastSearchedText = {};
    getCases();
    createInterface();
    scrollToList();
}

// Scrolls down to the list of stories. Call this after the store was redrawn because a search has begun or
// ended. The redraw shows the top of the store, where a small screen has no room for the list.
void StoreInterface::scrollToList() { scrollbar->scroll(-listTop); }

void StoreInterface::createInterface(bool filtered) {
    guarded("Store.StoreInterface", "createInterface", [&] {
        removeChildren();
        drawing = make<Display>();
        addChild(drawing);
        const double width = sizeWidth - Scrollbar::SCROLLBAR_WIDTH - 2 * MARGIN;
        // Two panels share the width, with one margin between them. If 801 remain for both, each
        // gets 400, and the odd unit stays free at the right.
        const double panelWidth = std::floor((width - MARGIN) / 2);
        // Limit the height of the panels with the featured stories and the spotlight, so that the title of
        // the list below them also fits on a phone's screen. The player then sees that there is more.
        const double panelHeight = std::min(std::round((panelWidth - 2 * MARGIN) / COVER_ASPECT) +
                                                TITLE_HEIGHT + NAME_HEIGHT + MARGIN,
                                            sizeHeight - TITLE_HEIGHT - 2 * MARGIN);
        addFeaturedPanel({MARGIN, MARGIN, panelWidth, panelHeight});
        addSpotlightPanel({2 * MARGIN + panelWidth, MARGIN, panelWidth, panelHeight});
        // One margin lies above the panels and one below them. `scrollToList` uses this value
        // later.
        listTop = panelHeight + 2 * MARGIN;
        addStoriesBar({MARGIN, listTop, width, TITLE_HEIGHT}, filtered);
        auto list = make<StoreCaseList>(width, caseArray);
        list->moveTo(MARGIN, listTop + TITLE_HEIGHT);
        drawing->addChild(list);

        // The list must already be filled and in its place, because its position and height give
        // the total.
        const double total = list->y() + list->height() + MARGIN;
        scrollbar = make<Scrollbar>(Ref<Display>(this), drawing, sizeWidth - Scrollbar::SCROLLBAR_WIDTH, 0,
                                    sizeWidth, sizeHeight, true);
        // Draw an invisible background, so that the player can drag the content at any place.
        drawing->drawRect({0, 0, sizeWidth, total}, UNSEEN);
        list->scrollWith(scrollbar);
        scrollbar->followWheel(Ref<Display>(this));
    });
}

void StoreInterface::addFeaturedPanel(const Rect& box) {
    drawPanelWithTitle(drawing, box, TextIDs::getText(TextIDs::FeaturedStories));
    const Rect inner = belowTitle(box);
    auto carousel = make<StoreFeaturedCases>(inner.width, inner.height);
    carousel->moveTo(inner.x, inner.y);
    drawing->addChild(carousel);
}

void StoreInterface::addSpotlightPanel(const Rect& box) {
    drawPanelWithTitle(drawing, box, TextIDs::getText(TextIDs::SpotlightStory));
    const Rect inner = belowTitle(box);
    // `createInterface` added the same `NAME_HEIGHT` to the panel. Unless the panel was limited by
    // the screen, a cover 400 wide is therefore 300 high.
    const double coverHeight = inner.height - NAME_HEIGHT;
    auto shown = frame(inner.width, coverHeight);
    shown->moveTo(inner.x, inner.y);
    drawing->addChild(shown);
    if (auto story = spotlightStory()) {
        auto cover = make<CaseControl>(story->Graphic, story->ID, inner.width, coverHeight);
        shown->addChild(cover);
        // The name goes on `drawing` and not into `shown`, whose mask would cut off everything
        // below the cover.
        drawing->addChild(
            cover->nameLine(story->Name, {inner.x, inner.y + coverHeight, inner.width, NAME_HEIGHT}));
    } else {
        font(TextLibrary::LARGE)
            ->printCentered(shown, TextIDs::getText(TextIDs::ComingSoon), inner.width, coverHeight);
    }
}

void StoreInterface::addStoriesBar(const Rect& box, bool filtered) {
    drawTitleStrip(drawing, box);
    const Text title = filtered ? TextIDs::getText(TextIDs::ResultsFor) + " " + lastSearchedText
                                : TextIDs::getText(TextIDs::StoryList);
    constexpr double BACK_WIDTH = 40;
    // Both sides keep the same room free, so the title stays centred and even a long one leaves
    // space for the X at its right. `line` is where the words were really printed.
    const Rect line =
        printLine(drawing, title, {box.x + BACK_WIDTH, box.y, box.width - 2 * BACK_WIDTH, box.height}, BRASS);
    if (!filtered) return;
    auto back = pageButton("X", {this, &StoreInterface::revertFilteredResults});
    back->moveTo(line.right() + MARGIN, box.y + (box.height - HeaderButton::pageButtonSize) / 2);
    drawing->addChild(back);
}

void StoreInterface::goToMainGame(const Ref<CurrentCase>& story) {
    // Clear the stage before adding the loading screen, which would otherwise be removed with the
    // rest.
    Global::clearStage();
    Global::stage->addChild(make<SplashGameLoadDisplay>());
    if (story) InitMainScreenDynamic::initFromLoaderUtility(story);
}

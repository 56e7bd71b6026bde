/*
 * Draws the player's library: a bar with filter buttons above a scrolling list of stories.
 * `getCases` or a search fills `stories`, and `createInterface` passes these to the filters and
 * rebuilds all displays. A filter button then replaces only the list, through `showList`.
 * `isSearched` and `filterShown` remember what is on view, so that a resize can restore it.
 */
#include "hub/library_interface.h"

#include "case/catalogue/story_certifications.h"
#include "case/model/case_permissions.h"
#include "commerce/shop_state.h"
#include "core/report.h"
#include "core/utility_functions.h"
#include "hub/texts.h"
#include "platform/fingertip.h"
#include "platform/picture.h"
#include "text/common_texts.h"
#include "ui/controls/store_ui.h"
#include "ui/store/texts.h"

using namespace StoreUI;

namespace {

constexpr double BAR_HEIGHT = 42, ICON_SIZE = 30, GAP = 10;

// `stories` is a reference, so a filter shows what the latest `filterLibrary` call has left there.
// `picture` is also the name of the button, by which `markBarButton` finds it.
struct Filter {
    const char* picture;
    TextID tip;
    CaseLibraryInfo::Stories& stories;
};

// The index in this array is the filter number that the callbacks and `filterShown` carry. The
// order is that of the buttons from left to right.
const Filter filters[] = {
    {"libraryCircle.png", TextIDs::NotStarted, CaseLibraryInfo::notStartedArray},
    {"libraryDiamond.png", TextIDs::InProgress, CaseLibraryInfo::inProgressArray},
    {"libraryHex.png", TextIDs::Completed, CaseLibraryInfo::completedArray},
};

} // namespace

void LibraryInterface::build(double width, double height) {
    sizeWidth = width;
    sizeHeight = height;
    redrawRefreshLibrary();
    ShopState::checkForChanges();
}

void LibraryInterface::MarketPlaceModuleResize(double width, double height) {
    sizeWidth = width;
    sizeHeight = height;
    // Copied first, because `redrawRefreshLibrary` clears `filterShown`. A search keeps its
    // `stories`, while the full library is collected again. The test below asks whether a filter
    // is set, so number 0 counts.
    const auto filter = filterShown;
    isSearched ? createInterface() : redrawRefreshLibrary();
    if (filter) showFilter(*filter);
}

void LibraryInterface::redrawRefreshLibrary() {
    isSearched = false;
    filterShown = {};
    guarded("Library.LibraryInterface", "getCases", [&] { getCases(); });
    createInterface();
    // The bar is new after `createInterface`, so the mark has to be set after it.
    markBarButton("all");
}

// The filters then work on the stories found. No button is underlined until the player picks one,
// and "all" leads back to the whole library.
void LibraryInterface::getCustomCasesAndRedraw(const std::vector<Ref<Case>>& cases, const Text&) {
    stories = cases;
    isSearched = true;
    filterShown = {};
    createInterface();
}

void LibraryInterface::getCases() {
    // Show each story once, in its newest revision.
    Registry<Case, Repeated::firstKept> found;
    // `find` may come back empty for a right whose story isn't in the dictionary, hence the test
    // for null. The key `sourceCaseID` is what makes two entries count as the same story.
    auto add = [&](const Ref<Case>& story) {
        if (story && UtilityFunctions::filterRating(*story)) found.add(story->sourceCaseID, story);
    };
    for (const auto& right : CasePermissions::CasePermissionsArray)
        if (right->DataType == CasePermissions::IS_CASE)
            add(Case::latestVersionOfCasesDictionary.find(right->dataID));
    // The price is compared with the exact text "0.00". A free story to which the player also has
    // a right was added above already, and isn't listed twice.
    for (const auto& story : Case::latestVersionOfCasesDictionary)
        if (story->Cost == "0.00") add(story);
    stories = found.all();
}

void LibraryInterface::createInterface() {
    guarded("Library.LibraryInterface", "createInterface", [&] {
        CaseLibraryInfo::filterLibrary(stories);
        removeChildren();
        // `removeChildren` has taken the old displays off. Without this reset, `showList` and
        // `hideTip` would still act on them.
        list = nullptr;
        tip = nullptr;
        drawing = make<Display>();
        bar = make<Display>();
        addChild(drawing);
        scrollbar = make<Scrollbar>(Ref<Display>(this), drawing, sizeWidth - Scrollbar::SCROLLBAR_WIDTH, 0,
                                    sizeWidth, sizeHeight, true);
        scrollbar->followWheel(Ref<Display>(this));
        const double width = sizeWidth - Scrollbar::SCROLLBAR_WIDTH - 2 * MARGIN;
        addFilterBar(width);
        if (!stories.empty()) return showList(stories);
        addNotice(width);
    });
}

void LibraryInterface::addNotice(double width) {
    constexpr double PADDING = 30;
    auto large = font(TextLibrary::LARGE);
    const Text words =
        large->wrapText(TextIDs::getText(isSearched ? TextIDs::NoCasesFound : TextIDs::YouDontOwnAnyCases),
                        width - 2 * PADDING);
    const Rect size = large->getTextBoundaries(words);
    // The box follows the wrapped text. For example, words of 200 by 40 give a box of 260 by 100,
    // and in a library 800 wide it starts at x = 270.
    const Rect box{0, 0, size.width + 2 * PADDING, size.height + 2 * PADDING};
    auto notice = make<Display>();
    drawPanel(notice, box);
    large->printCentered(notice, words, box.width, box.height);
    notice->moveTo((sizeWidth - box.width) / 2, (sizeHeight - box.height) / 2);
    drawing->addChild(notice);
}

void LibraryInterface::showList(const std::vector<Ref<Case>>& cases) {
    if (list) list->removeFromParent();
    list = make<StoreCaseList>(sizeWidth - Scrollbar::SCROLLBAR_WIDTH - 2 * MARGIN, cases, true);
    list->moveTo(MARGIN, MARGIN + BAR_HEIGHT);
    drawing->addChild(list);
    // Measured only after the list is in place. The old background is cleared before the new one
    // is drawn, as the area of a longer list would otherwise remain below a short one.
    const double total = list->y() + list->height() + MARGIN;
    drawing->clearDrawing();
    // Draw an invisible background, so that the player can drag the content at any place.
    drawing->drawRect({0, 0, sizeWidth, total}, UNSEEN);
    list->scrollWith(scrollbar);
    scrollbar->scrollToTop();
}

// --- the filters ---

void LibraryInterface::addFilterBar(double width) {
    drawTitleStrip(bar, {0, 0, width, BAR_HEIGHT});
    bar->moveTo(MARGIN, MARGIN);
    drawing->addChild(bar);
    // Each button moves this edge to the left by its width plus `GAP`: 40 for a filter, and 60 for
    // "all" if its label is 20 wide (20 + 30 + 10).
    buttonsLeft = width - MARGIN / 2;
    const double top = (BAR_HEIGHT - ICON_SIZE) / 2;
    // Buttons are added from the right, so the last filter comes first. The index must be signed,
    // because the loop ends at -1.
    for (int i = int(std::size(filters)) - 1; i >= 0; --i) {
        auto icon = addBarButton(filters[i].picture, ICON_SIZE, {this, &LibraryInterface::showFilter, i});
        icon->on(Fingertip::hoverEvent(), {this, &LibraryInterface::showTip, i});
        icon->on("leave", {this, &LibraryInterface::hideTip});
        put(*icon, packaged(filters[i].picture, ICON_SIZE, ICON_SIZE), GAP / 2, top);
    }
    const Text label = TextIDs::getText(TextIDs::All);
    const double labelWidth = font(TextLibrary::NORMAL)->getTextBoundaries(label).width + 30;
    auto all = addBarButton("all", labelWidth, {this, &LibraryInterface::redrawRefreshLibrary});
    all->drawRoundRect({GAP / 2, top, labelWidth, ICON_SIZE}, 5,
                       {.fill = HeaderButton::barButtonColor, .line = BRASS});
    // Centred over the whole button, which is `GAP` wider than the visible frame. The frame starts
    // at `GAP / 2`, so both have the same centre.
    font(TextLibrary::NORMAL)->printCentered(all, label, labelWidth + GAP, BAR_HEIGHT);
}

// Adds a button to the bar with the filters, to the left of the buttons that are already there. The button is
// as high as the bar, so that a finger can hit it.
Ref<Display> LibraryInterface::addBarButton(const Text& name, double width, const Callback& clicked) {
    auto button = make<Display>();
    button->name = name;
    button->drawRect({0, 0, width + GAP, BAR_HEIGHT}, UNSEEN);
    buttonsLeft -= width + GAP;
    button->moveTo(buttonsLeft, 0);
    makeClickable(button, clicked);
    bar->addChild(button);
    return button;
}

// Underlines the button of the filter that the list uses.
void LibraryInterface::markBarButton(const Text& name) {
    constexpr double HEIGHT = 3;
    bar->removeChildNamed("mark");
    auto button = bar->childNamed(name);
    if (!button) return;
    auto mark = make<Display>();
    mark->name = "mark";
    // Spans the visible part of the button without the gap: for a filter button 40 wide, 30 from x
    // = 5. The mark lies over the button and ignores the mouse, so that a click there still
    // reaches the button.
    mark->drawRect({GAP / 2, BAR_HEIGHT - HEIGHT, button->width() - GAP, HEIGHT}, {.fill = GOLD});
    mark->moveTo(button->x(), 0);
    mark->mouseEnabled = false;
    bar->addChild(mark);
}

void LibraryInterface::showFilter(int filter) {
    guarded("Library.LibraryInterface", "showFilter", [&] {
        filterShown = filter;
        // Calls `showList` directly, so a filter without stories gives an empty list and not the
        // notice.
        showList(filters[filter].stories.all());
        markBarButton(filters[filter].picture);
    });
}

void LibraryInterface::showTip(int filter) {
    hideTip();
    tip = make<Display>();
    tip->mouseEnabled = false;
    font(TextLibrary::NORMAL)->print(tip, TextIDs::getText(filters[filter].tip), 0, 0);
    // `buttonsLeft` is measured in the bar, but the tip is a child of `drawing`, so the bar's
    // offset `MARGIN` is added. The tip ends just left of "all".
    tip->moveTo(MARGIN + buttonsLeft - GAP / 2 - tip->width(), MARGIN + (BAR_HEIGHT - tip->height()) / 2);
    drawing->addChild(tip);
}

void LibraryInterface::hideTip() {
    if (tip) std::exchange(tip, {})->removeFromParent();
}

/*
 * Builds a library view in which a title bar with filter icons stands above a scrolling list. Both
 * ways in, `redrawRefreshLibrary` and `getCustomCasesAndRedraw`, set `stories` and then call
 * `createInterface`, which replaces every display. After that, the icons only swap the list, by
 * passing one of the shared `CaseLibraryInfo` arrays to `showList`. The size must be set before
 * the first drawing, since all positions derive from it.
 */
#include "hub/libraryinterface.h"

#include "core/loaderutility.h"
#include "core/report.h"
#include "core/utilityfunctions.h"
#include "hub/casepermissions.h"
#include "hub/storecaselist.h"
#include "hub/storelook.h"
#include "platform/picture.h"
#include "text/textids.h"
#include "ui/controls/scrollbar.h"

using namespace StoreLook;

namespace {

constexpr double MIN_SEARCHBAR_SIZE = 35, BAR_HEIGHT = 42;
// Stops the build if the bar is made lower than 35.
static_assert(BAR_HEIGHT >= MIN_SEARCHBAR_SIZE);

// `picture` names both the image to load and the icon's display. `stories` refers to a shared
// array and holds no copy, so its content is read at the time of the click.
struct Filter {
    const char* picture;
    TextID tip;
    CaseLibraryInfo::Stories& stories;
};

// The position in this array is the number that `showFilter` and `showTip` receive.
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
}

void LibraryInterface::redrawRefreshLibrary() {
    // Collecting replaces `stories`, so this also ends the display of a search's results.
    guarded("Library.LibraryInterface", "getCases", [&] { getCases(); });
    createInterface();
}

void LibraryInterface::getCustomCasesAndRedraw(const std::vector<Ref<Case>>& cases, const Text&) {
    stories = cases;
    createInterface();
}

void LibraryInterface::getCases() {
    // Each story once, by its newest revision.
    Registry<Case, Repeated::firstKept> found;
    // Skips a right whose story the dictionary doesn't have, and stories that `filterRating` turns
    // down. Revisions of one story share `sourceCaseID`, so the registry holds one of them.
    auto add = [&](const Ref<Case>& story) {
        if (story && UtilityFunctions::filterRating(*story)) found.add(story->sourceCaseID, story);
    };
    for (const auto& right : CasePermissions::CasePermissionsArray)
        if (right->DataType == CasePermissions::IS_CASE)
            add(Case::latestVersionOfCasesDictionary.find(right->dataID));
    for (const auto& story : Case::latestVersionOfCasesDictionary)
        if (story->Cost == "0.00") add(story);
    // Assigned only at the end: if collecting fails on the way, `stories` keeps its earlier
    // content.
    stories = found.all();
}

void LibraryInterface::createInterface() {
    guarded("Library.LibraryInterface", "createInterface", [&] {
        // The arrays are shared and outlive this display, so they are emptied before a new list is
        // made.
        CaseLibraryInfo::clearFilterLibraryArrays();
        removeChildren();
        list = tip = nullptr;
        drawing = make<Display>();
        addChild(drawing);
        scrollbar = make<Scrollbar>(Ref<Display>(this), drawing, sizeWidth - Scrollbar::SCROLLBAR_WIDTH, 0,
                                    sizeWidth, sizeHeight, true);
        scrollbar->followWheel(Ref<Display>(this));
        const double width = sizeWidth - Scrollbar::SCROLLBAR_WIDTH - 2 * MARGIN;
        addFilterBar(width);
        if (!stories.empty()) return showList(stories);
        auto notice = make<Display>();
        // At most 480 wide, and narrower if there is less room: 480 for a width of 600, but 300
        // for a width of 300. The height stays 90.
        const double noticeWidth = std::min(480.0, width);
        drawPanel(notice, {0, 0, noticeWidth, 90});
        font(TextLibrary::LARGE)
            ->printCentered(notice, TextIDs::getText(TextIDs::YouDontOwnAnyCases), noticeWidth, 90);
        notice->moveTo((sizeWidth - noticeWidth) / 2, (sizeHeight - 90) / 2);
        drawing->addChild(notice);
    });
}

void LibraryInterface::showList(const std::vector<Ref<Case>>& cases) {
    // Only the list is exchanged. The bar is another child of `drawing` and stays, as
    // `clearDrawing` below concerns the background and not the children.
    if (list) list->removeFromParent();
    list = make<StoreCaseList>(sizeWidth - Scrollbar::SCROLLBAR_WIDTH - 2 * MARGIN, cases, true);
    list->moveTo(MARGIN, MARGIN + BAR_HEIGHT);
    drawing->addChild(list);
    const double total = list->y() + list->height() + MARGIN;
    drawing->clearDrawing();
    // So that it can be dragged anywhere.
    drawing->drawRect({0, 0, sizeWidth, total}, {.fill = 0, .opacity = 0});
    // The scrollbar needs the new height before it goes to the top, because each filter can give a
    // list of another length.
    scrollbar->setTotal(total);
    scrollbar->scrollToTop();
}

// --- the filters ---

void LibraryInterface::addFilterBar(double width) {
    constexpr double SIZE = 30, GAP = 10;
    auto bar = make<Display>();
    bar->drawRoundRect({0, 0, width, BAR_HEIGHT}, Figure::Corners{6, 6, 0, 0},
                       {.fill = HeaderButton::uiTitleBar});
    bar->moveTo(MARGIN, MARGIN);
    drawing->addChild(bar);
    // `x` runs from right to left. If it starts at 600, the icons stand at 570, 530 and 490, and
    // `x` ends at 480. An "all" button 50 wide then stands at 430.
    double x = width - MARGIN;
    const double top = (BAR_HEIGHT - SIZE) / 2;
    // Signed, because the loop ends when `i` reaches -1.
    for (int i = int(std::size(filters)) - 1; i >= 0; --i) {
        auto icon = make<Display>();
        auto picture = make<Picture>(LoaderUtility::getLoadedImage(filters[i].picture));
        picture->setSize(SIZE, SIZE);
        icon->addChild(picture);
        icon->name = filters[i].picture;
        x -= SIZE;
        icon->moveTo(x, top);
        x -= GAP;
        icon->on("click", {this, &LibraryInterface::showFilter, i});
        icon->on("enter", {this, &LibraryInterface::showTip, i});
        icon->on("leave", {this, &LibraryInterface::hideTip});
        showButtonCursor(icon);
        bar->addChild(icon);
    }
    const Text label = TextIDs::getText(TextIDs::All);
    // Leaves 15 on either side of the label, so the button grows with the translation.
    const double buttonWidth = font(TextLibrary::NORMAL)->getTextBoundaries(label).width + 30;
    auto all = make<Display>();
    all->name = "all";
    all->drawRoundRect({0, 0, buttonWidth, SIZE}, 5,
                       {.fill = HeaderButton::barButtonColor, .line = HeaderButton::buttonTextColor});
    font(TextLibrary::NORMAL)->printCentered(all, label, buttonWidth, SIZE);
    x -= buttonWidth;
    all->moveTo(x, top);
    all->on("click", {this, &LibraryInterface::redrawRefreshLibrary});
    showButtonCursor(all);
    bar->addChild(all);
    // Converted from the bar's coordinates to those of `drawing`, where the tips are placed. With
    // "all" at 430, this is `MARGIN` + 420.
    iconsLeft = MARGIN + x - GAP;
}

void LibraryInterface::showFilter(int filter) {
    guarded("Library.LibraryInterface", "showFilter", [&] { showList(filters[filter].stories.all()); });
}

void LibraryInterface::showTip(int filter) {
    hideTip();
    tip = make<Display>();
    // The tip must not take the mouse from what lies beneath it.
    tip->mouseEnabled = false;
    font(TextLibrary::NORMAL)->print(tip, TextIDs::getText(filters[filter].tip), 0, 0);
    // The tip's right edge is fixed at `iconsLeft`, so a longer text extends further to the left
    // and never covers the buttons.
    tip->moveTo(iconsLeft - tip->width(), MARGIN + (BAR_HEIGHT - tip->height()) / 2);
    drawing->addChild(tip);
}

void LibraryInterface::hideTip() {
    // `tip` is emptied as it is removed, so a second "leave", or one without a tip, does nothing.
    if (tip) std::exchange(tip, {})->removeFromParent();
}

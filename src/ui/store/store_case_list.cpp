#include "ui/store/store_case_list.h"

#include "core/report.h"
#include "ui/controls/store_ui.h"
#include "ui/store/case_search.h"
#include "ui/store/store_case_list_item.h"
#include "ui/store/texts.h"

using namespace StoreUI;

namespace {

constexpr double STRIP_HEIGHT = 46, ROW_GAP = 6;
constexpr int NUMBERS_SHOWN = 5;

// Returns whether `a` is listed before `b`. The most recently played stories come first, then the most
// recently published ones, then those with the highest id.
bool comesBefore(const Ref<Case>& a, const Ref<Case>& b) {
    for (Text Case::*time : {&Case::lastPlayed, &Case::publishDate})
        if (auto order = (*a).*time <=> (*b).*time; order != 0) return order > 0;
    return a->FormattedID() > b->FormattedID();
}

// Returns the lowest page number that has a button. The buttons show a few numbers with the current page in
// the middle, except near the first and the last page.
int firstNumber(int page, int pageCount) {
    if (pageCount <= NUMBERS_SHOWN || page <= 2) return 1;
    return page < pageCount - 2 ? page - 2 : pageCount - 4;
}

} // namespace

void StoreCaseList::build(double width, std::vector<Ref<Case>> givenStories, bool isLibraryList) {
    listWidth = width;
    isLibrary = isLibraryList;
    rowsPerPage = isLibrary ? 10 : 6;
    stories = std::move(givenStories);
    std::sort(stories.begin(), stories.end(), comesBefore);
    pageCount = (int(stories.size()) + rowsPerPage - 1) / rowsPerPage;
    showPage(1);
}

void StoreCaseList::showPage(int number) {
    page = number = std::clamp(number, 1, std::max(1, pageCount));
    guarded("Store.StoreCaseList", "createInterface", [&] {
        removeChildren();
        panel = make<Display>();
        addChild(panel);
        constexpr double SEARCH_WIDTH = 338, SEARCH_HEIGHT = HeaderButton::pageButtonSize;
        auto search = make<CaseSearch>(SEARCH_WIDTH, SEARCH_HEIGHT);
        search->moveTo(listWidth - search->width() - MARGIN, (STRIP_HEIGHT - SEARCH_HEIGHT) / 2);
        panel->addChild(search);
        addRows(number);
        if (pageCount > 1) addPager();
    });
    updateScrollbar();
}

void StoreCaseList::scrollWith(const Ref<ScrollTrack>& bar) {
    scrollbar = bar;
    updateScrollbar();
}

void StoreCaseList::updateScrollbar() {
    if (scrollbar) scrollbar->setTotal(y() + height() + MARGIN);
}

void StoreCaseList::addRows(int number) {
    const size_t first = size_t((number - 1) * rowsPerPage),
                 last = std::min(first + size_t(rowsPerPage), stories.size());
    double y = STRIP_HEIGHT;
    for (size_t i = first; i < last; ++i) {
        auto row = make<StoreCaseListItem>(listWidth - 2 * MARGIN, StoreCaseListItem::ROW_HEIGHT,
                                           stories[i]->sourceCaseID);
        row->moveTo(MARGIN, y);
        panel->addChild(row);
        // A row stays empty if the server's catalogue doesn't have the story.
        const bool isEmpty = row->children().empty();
        y += (isEmpty ? 0 : StoreCaseListItem::ROW_HEIGHT) + ROW_GAP;
    }
    if (stories.empty()) {
        constexpr double FOR_THE_NOTICE = 60;
        printNotice(panel, TextIDs::getText(TextIDs::NoCasesFound), {0, y, listWidth, FOR_THE_NOTICE});
        y += FOR_THE_NOTICE;
    }
    panel->drawRect({0, 0, listWidth, y + MARGIN - ROW_GAP}, PLATE);
}

void StoreCaseList::addPager() {
    constexpr double SIZE = HeaderButton::pageButtonSize, GAP = 3;
    const double top = (STRIP_HEIGHT - SIZE) / 2;
    double x = MARGIN;
    auto summary = font(TextLibrary::NORMAL);
    const Text all = "/" + textOf(pageCount);
    summary->print(panel, textOf(page) + all, x, top + (SIZE - summary->lineHeight()) / 2);
    // Leave enough space for the highest page number. The buttons are then in the same place on every page,
    // and a player can click them fast.
    x += summary->getTextBoundaries(textOf(pageCount) + all).width + MARGIN;

    // Adds a button that shows the page `target`. If there is no such page, or it is shown already, a click
    // does nothing.
    auto addPagerButton = [&](const Text& label, int target, double width, const char* picture,
                              const char* hoverPicture) {
        const bool leadsOn = target != page && target >= 1 && target <= pageCount;
        // The player must be able to click "<" and ">" fast. But the stage ignores a quick second click if it
        // would call another function than the first click, or the same function with another argument. So
        // each click on ">" calls `turnPage(1)`, and each click on "<" calls `turnPage(-1)`. `showPage` would
        // need another page number at each click, and the stage would ignore the second click.
        const bool isStep = label == "<" || label == ">";
        const Callback turn = isStep ? Callback{this, &StoreCaseList::turnPage, target - page}
                                     : Callback{this, &StoreCaseList::showPage, target};
        auto data = buttonData(label, width, SIZE, picture, hoverPicture, leadsOn ? turn : Callback());
        if (label == textOf(page)) data.setRGB_Hex(GOLD);
        auto made = make<Button>(data);
        made->name = label;
        made->moveTo(x, top);
        panel->addChild(made);
        x += width + GAP;
    };
    auto addWide = [&](TextID label, int target) {
        addPagerButton(TextIDs::getText(label), target, 2 * SIZE, "storefirstlast_inactive.png",
                       "storefirstlast_active.png");
    };
    auto addNarrow = [&](const Text& label, int target) {
        addPagerButton(label, target, SIZE, HeaderButton::buttonGraphicPagePlayInactive,
                       HeaderButton::buttonGraphicPageActive);
    };
    addWide(TextIDs::First, 1);
    addNarrow("<", page - 1);
    const int from = firstNumber(page, pageCount);
    for (int number = from; number < from + NUMBERS_SHOWN && number <= pageCount; ++number)
        addNarrow(textOf(number), number);
    addNarrow(">", page + 1);
    addWide(TextIDs::Last, pageCount);
}

/*
 * Finds a story's revisions and offers them as rows in a scrolling window. The revisions come from
 * the shared `Case::CaseDictionary`, matched by `sourceCaseID` and sorted by `rankOf`. Each row's
 * click carries its own revision and the caller's callback to `picked`, which closes the window
 * and hands the revision over.
 */
#include "hub/case_page/case_version_display.h"

#include "core/global.h"
#include "hub/case_page/page_ui.h"
#include "hub/texts.h"
#include "text/common_texts.h"
#include "text/filled_text.h"
#include "ui/store/scrolled_area.h"

namespace {

// Returns the value by which a story's revisions are sorted, from high to low. This is the revision's number.
// But the base story (number 0) comes first, and a revision whose number can't be read comes last.
double rankOf(const Ref<Case>& revision) {
    if (revision->revisionNumber == "0") return INFINITY;
    const double number = numberOf(revision->revisionNumber);
    // NaN is neither smaller nor greater than any number, so it would leave the sort without a
    // valid order.
    return std::isnan(number) ? -INFINITY : number;
}

Text labelOf(const Case& revision) {
    const Text number =
        revision.revisionNumber == "0" ? TextIDs::getText(TextIDs::BaseStory) : revision.revisionNumber;
    return TextIDs::filled(TextIDs::RevisionNumber,
                           {{"story", cut(revision.Name, 0, 20)}, {"number", number}}) +
           (revision.isPublished ? "*" : "");
}

} // namespace

std::vector<Ref<Case>> CaseVersionDisplay::revisionsOf(const Case& story) {
    std::vector<Ref<Case>> revisions;
    for (const auto& revision : Case::CaseDictionary)
        if (revision->sourceCaseID == story.sourceCaseID) revisions.push_back(revision);
    // Numbers decide, not text: "2", "0" and "10" become "0", "10", "2". Revisions of equal rank
    // keep the dictionary's order.
    std::ranges::stable_sort(revisions, std::greater(), rankOf);
    return revisions;
}

void CaseVersionDisplay::build(const Case& story, const Callback& overlayClick,
                               const Callback& versionClick) {
    constexpr double WIDTH = 480, HEIGHT = 440, GAP = 4, ROWS_IN_SIGHT = 9.6;
    name = "caseVersions";
    StoreWindow::build({.width = WIDTH, .height = HEIGHT, .hasCloseButton = false}, overlayClick);
    const Rect box = inside.grown(-PageUI::GAP);
    auto list = make<ScrolledArea>(box, GAP);
    // The fraction leaves a row partly visible at the lower edge, which shows that the list
    // scrolls. A box 400 high gives round(41.67) - 4 = 38.
    const double height = std::round(box.height / ROWS_IN_SIGHT) - GAP;
    for (const auto& revision : revisionsOf(story)) {
        auto row = ScrolledArea::textRow("", list->rowWidth(), height,
                                         {this, &CaseVersionDisplay::picked, versionClick, revision});
        row->name = labelOf(*revision);
        StoreUI::font(TextLibrary::NORMAL, 0xFFFFFF)->printCentered(row, row->name, list->rowWidth(), height);
        list->addRow(row);
    }
    panel->addChild(list);
}

void CaseVersionDisplay::picked(const Callback& versionClick, const Ref<Case>& revision) {
    removeFromParent();
    versionClick(revision);
}

#include "commerce/story_rows.h"

#include "ui/controls/layout.h"

void StoryRows::build(const Rect& box, int rowState, double gap, double heightOfFive) {
    ScrolledArea::build(box, gap);
    state = rowState;
    // Price, quantity, and the chooser or the link stand below each other.
    const bool hasThreeLines =
        state == StoreCaseListItem::CART_STATE || state == StoreCaseListItem::CHECKOUT_STATE;
    rowHeight =
        std::max(hasThreeLines ? 84.0 : 60.0, std::floor(0.2 * (heightOfFive ? heightOfFive : box.height)));
}

Ref<StoreCaseListItem> StoryRows::addLine(const ShopLine& line) {
    const double tip = line.isTip() ? line.price / std::max(1, line.quantity) : 0;
    auto row = make<StoreCaseListItem>(rowWidth(), rowHeight, line.caseID, state, line.quantity, tip,
                                       line.authorTipID);
    addRow(row, std::min(row->height(), rowHeight)); // none for a story that the catalogue lacks
    return row;
}

void StoryRows::addChoice(const Text& sourceCaseID, int quantity, const Callback& whenChosen, bool isChosen) {
    auto row = make<StoreCaseListItem>(rowWidth(), rowHeight, sourceCaseID, state, quantity);
    Layout::makeClickable(row, {this, &StoryRows::rowClicked, Ref<Display>(row), whenChosen});
    addRow(row, std::min(row->height(), rowHeight));
    if (isChosen) choose(row);
}

void StoryRows::rowClicked(const Ref<Display>& row, const Callback& whenChosen) {
    choose(row);
    whenChosen();
}

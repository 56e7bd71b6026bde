#include "commerce/story_rows.h"

#include "ui/controls/layout.h"

void StoryRows::build(const Rect& box, int rowState, double gap, double heightOfFive) {
    ScrolledArea::build(box, gap);
    state = rowState;
    // In the cart and at the checkout, a row has three lines on its right side: the price, the quantity, and
    // a control to change it.
    const bool hasThreeLines =
        state == StoreCaseListItem::CART_STATE || state == StoreCaseListItem::CHECKOUT_STATE;
    rowHeight =
        std::max(hasThreeLines ? 84.0 : 60.0, std::floor(0.2 * (heightOfFive ? heightOfFive : box.height)));
}

Ref<StoreCaseListItem> StoryRows::addLine(const ShopLine& line) {
    const double tip = line.isTip() ? line.price / std::max(1, line.quantity) : 0;
    auto row = make<StoreCaseListItem>(rowWidth(), rowHeight, line.caseID, state, line.quantity, tip,
                                       line.authorTipID);
    // Leave no space for an empty row, whose height is 0. A row is empty if the catalogue doesn't have the
    // story.
    addRow(row, std::min(row->height(), rowHeight));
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

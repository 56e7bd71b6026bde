// What the shop's windows have in common: their size, their list of stories, and the subtotal.
#pragma once

#include "commerce/model/cart.h"
#include "hub/scrolled_area.h"
#include "hub/store_case_list_item.h"
#include "hub/store_look.h"
#include "hub/store_window.h"
#include "text/text_ids.h"

namespace ShopLook {

constexpr double EDGE = 10; // between the parts of a window

// A share of the stage, all of it on a phone, and never less than 700 by 500.
StoreWindow::Look largeWindow(double share, TextID title);

// A plate with the total of the open cart.
void drawSubtotal(const Ref<Display>& panel, const Rect& box);

} // namespace ShopLook

// Stories below each other, five to a given height where that leaves them room for their words.
class StoryRows : public ScrolledArea {
public:
    // The state is one of StoreCaseListItem's. Without a height of its own for five rows, it is the box's.
    void build(const Rect& box, int state, double gap = 5, double heightOfFive = 0);

    Ref<StoreCaseListItem> addLine(const ShopLine& line);
    // A click frames the row, and calls.
    void addChoice(const Text& sourceCaseID, int quantity, const Call& whenChosen);

private:
    void rowClicked(const Ref<Display>& row, const Call& whenChosen);

    int state = 0;
    double rowHeight = 0;
};

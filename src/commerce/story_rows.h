// A scrolling list of stories for the shop's windows. About five rows are visible at a time, or fewer if the
// list is low.
#pragma once

#include "commerce/model/cart.h"
#include "ui/store/scrolled_area.h"
#include "ui/store/store_case_list_item.h"

class StoryRows : public ScrolledArea {
public:
    // `state` is a constant of StoreCaseListItem, such as `CART_STATE`, and says which window the rows are
    // for. The height of a row is a fifth of the box's height, or more if the row's texts need it. If the
    // box is lower than usual, but its rows should have their usual height, pass the usual height of the box
    // as `heightOfFive`. The checkout does this when it has a sign-up form below the list.
    void build(const Rect& box, int state, double gap = 5, double heightOfFive = 0);

    Ref<StoreCaseListItem> addLine(const ShopLine& line);
    // Adds a story that the player can choose. A click puts a frame around the row and runs `whenChosen`.
    void addChoice(const Text& sourceCaseID, int quantity, const Callback& whenChosen, bool isChosen = false);

private:
    void rowClicked(const Ref<Display>& row, const Callback& whenChosen);

    int state = 0;
    double rowHeight = 0;
};

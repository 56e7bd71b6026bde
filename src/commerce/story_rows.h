// A scrolling list of stories for the shop's windows. About five rows are visible at a time, or fewer if the
// list isn't high enough.
#pragma once

#include "commerce/model/cart.h"
#include "ui/store/scrolled_area.h"
#include "ui/store/store_case_list_item.h"

class StoryRows : public ScrolledArea {
public:
    // `state` decides which details of a story a row shows. Pass a constant of StoreCaseListItem, such as
    // `CART_STATE` for the rows in the cart.
    //
    // A row is a fifth of `heightOfFive` high, but has a minimum height that depends on `state`. If
    // `heightOfFive` is 0, the height of `box` is used instead.
    void build(const Rect& box, int state, double gap = 5, double heightOfFive = 0);

    Ref<StoreCaseListItem> addLine(const ShopLine& line);
    // Adds a story that the player can choose. A click puts a frame around the row and runs `whenChosen`.
    void addChoice(const Text& sourceCaseID, int quantity, const Callback& whenChosen, bool isChosen = false);

private:
    void rowClicked(const Ref<Display>& row, const Callback& whenChosen);

    int state = 0;
    double rowHeight = 0;
};

// A scrolling list of stories for the shop's windows. About five rows are visible at a time, or fewer if the
// list isn't high enough.
#pragma once

#include "commerce/model/cart.h"
#include "ui/store/scrolled_area.h"
#include "ui/store/store_case_list_item.h"

class StoryRows : public ScrolledArea {
public:
    // `state` is the constant that StoreCaseListItem has for the window, such as `CART_STATE`.
    //
    // A row is a fifth of `heightOfFive` high, or higher if its texts need more. If `heightOfFive` is 0, the
    // height of `box` is used instead.
    void build(const Rect& box, int state, double gap = 5, double heightOfFive = 0);

    Ref<StoreCaseListItem> addLine(const ShopLine& line);
    // Adds a story that the player can choose. A click puts a frame around the row and runs `whenChosen`.
    void addChoice(const Text& sourceCaseID, int quantity, const Callback& whenChosen, bool isChosen = false);

private:
    void rowClicked(const Ref<Display>& row, const Callback& whenChosen);

    int state = 0;
    double rowHeight = 0;
};

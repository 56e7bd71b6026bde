// Stories below each other, five to a given height where that leaves them room for their words.
#pragma once

#include "commerce/model/cart.h"
#include "ui/store/scrolled_area.h"
#include "ui/store/store_case_list_item.h"

class StoryRows : public ScrolledArea {
public:
    // The state is one of StoreCaseListItem's. Without a height of its own for five rows, it is the box's.
    void build(const Rect& box, int state, double gap = 5, double heightOfFive = 0);

    Ref<StoreCaseListItem> addLine(const ShopLine& line);
    // A click frames the row, and calls.
    void addChoice(const Text& sourceCaseID, int quantity, const Callback& whenChosen, bool isChosen = false);

private:
    void rowClicked(const Ref<Display>& row, const Callback& whenChosen);

    int state = 0;
    double rowHeight = 0;
};

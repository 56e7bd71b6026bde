// A scrolling list of stories for the shop's windows. Its height has room for five rows, or for fewer if
// their texts need more space.
#pragma once

#include "commerce/model/cart.h"
#include "ui/store/scrolled_area.h"
#include "ui/store/store_case_list_item.h"

class StoryRows : public ScrolledArea {
public:
    // `state` is one of the states in StoreCaseListItem, and says which window the rows are for. Five rows
    // fill `heightOfFive`, or the height of `box` if that is 0.
    void build(const Rect& box, int state, double gap = 5, double heightOfFive = 0);

    Ref<StoreCaseListItem> addLine(const ShopLine& line);
    // Adds a story that the player can choose. A click puts a frame around the row and runs `whenChosen`.
    void addChoice(const Text& sourceCaseID, int quantity, const Callback& whenChosen, bool isChosen = false);

private:
    void rowClicked(const Ref<Display>& row, const Callback& whenChosen);

    int state = 0;
    double rowHeight = 0;
};

// A scrolled list in the store's look. One of its rows can be marked as chosen.
//
//     auto list = make<ScrolledArea>(Rect{10, 50, 400, 300});
//     list->addRow(ScrolledArea::textRow(name, list->rowWidth(), 30, {this, &GiftScreen::friendChosen, id}));
//     panel->addChild(list);
#pragma once

#include "ui/controls/scrolled_list.h"

class ScrolledArea : public ScrolledList {
public:
    // `box` is the list's place and size in its parent, and `gap` the space above the first row and below
    // each row. `hasPlate` draws the dark background.
    void build(const Rect& box, double gap = 5, bool hasPlate = true);

    // Marks a row as chosen with a red frame. The row that was chosen before loses its frame. If `row` is
    // empty, no row has a frame afterwards.
    void choose(const Ref<Display>& row);

    // Prints `words` in the middle of the list if it has no rows. Call this after adding the rows.
    void sayIfEmpty(const Text& words);

    // Returns a row with one line of text, which is also the row's `name`. With `onClick`, the row is a
    // button.
    static Ref<Display> textRow(const Text& text, double width, double height, const Callback& onClick = {});

private:
    Rect area;
    Ref<Display> frame;
};

// A scrolled list in the store's look: on a dark plate, with a margin round its rows, one of which may be
// chosen.
//
//     auto list = make<ScrolledArea>(Rect{10, 50, 400, 300});
//     list->addRow(ScrolledArea::textRow(play->name, list->rowWidth(), 30, {this, &Plays::chosen, play}));
//     panel->addChild(list);
#pragma once

#include "ui/controls/scrolled_list.h"

class ScrolledArea : public ScrolledList {
public:
    // The box is its place in its parent. A gap stands above the first row, and below each one.
    void build(const Rect& box, double gap = 5, bool hasPlate = true);

    // Frames one of the rows in red, and no other; none for an empty one.
    void choose(const Ref<Display>& row);

    // After the rows have been added: says this where there are none.
    void sayIfEmpty(const Text& words);

    // A plate with one line of words, which are also its name. With a call it can be clicked.
    static Ref<Display> textRow(const Text& text, double width, double height, const Callback& onClick = {});

private:
    Rect area;
    Ref<Display> frame;
};

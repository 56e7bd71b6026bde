// A box in which content of any height scrolls, with the store's scrollbar at its right edge: a list of rows,
// or a long text.
//
//     auto list = make<ScrolledArea>(Rect{10, 50, 400, 300});
//     for (const auto& play : plays)
//         list->addRow(ScrolledArea::textRow(play->name, list->rowWidth(), 30, {this, &Plays::chosen,
//         play}));
//     panel->addChild(list);
#pragma once

#include "ui/controls/scrollbar.h"

class ScrolledArea : public Display {
public:
    // The box is its place in its parent. A gap stands above the first row, and below each one.
    void build(const Rect& box, double gap = 5, bool hasPlate = true);

    // What leaves room for the bar, and a little at both sides.
    double rowWidth() const;
    // Under the last one. A row takes the height that it has now, unless another is named.
    void addRow(const Ref<Display>& row, std::optional<double> height = {});
    // Frames one of the rows in red, and no other; none for an empty one.
    void choose(const Ref<Display>& row);
    // The wheel scrolls it while the pointer is over it, and after this anywhere over a display around it.
    void followWheel(const Ref<Display>& around);

    // A plate with one line of words, which are also its name. With a call it can be clicked.
    static Ref<Display> textRow(const Text& text, double width, double height, const Call& onClick = {});

    // Who puts things into the content by hand tells the bar: `scrollbar->setTotal(content->height())`.
    Ref<Display> content;
    Ref<Scrollbar> scrollbar;

private:
    void wheelTurned(PointerEvent& event);

    double areaWidth = 0, gap = 0, bottom = 0;
    Ref<Display> frame;
};

// A list of rows or a grid of tiles in a box. When there is more than fits, it scrolls by bar, wheel and
// drag. (Rows that are only a text each, one of them selected, are a ListBox.)
//
//     auto list = put(*panel, make<ScrolledList>(room.width, room.height), room.x, room.y);
//     for (const auto& entry : entries) list->addRow(row(entry, list->rowWidth()));
#pragma once

#include "ui/controls/scrollbar.h"

class ScrolledList : public Display {
public:
    enum class Direction { down, across };

    // In the store a bar that runs down has a look of its own.
    void build(double width, double height, Direction direction = Direction::down, double gap = 0,
               bool market = false);

    // What is left beside the bar.
    double rowWidth() const;
    // Behind the last one: below it, or right of it in a list that runs across. A row takes the length that
    // it has now, unless another is named.
    void addRow(const Ref<Display>& row, std::optional<double> rowLength = {});
    // Tiles of one size fill a line from left to right before they begin the next. In a list that runs
    // across there is one line.
    void addTile(const Ref<Display>& tile, double tileWidth, double tileHeight);
    void clear();

    void setTotal(double total);

    // How far it is scrolled, to keep that over a redraw.
    double offset() const;
    void setOffset(double offset) { bar->scroll(this->offset() - offset); }
    // The wheel scrolls it while the pointer is over it, and after this anywhere over a display around it.
    void followWheel(const Ref<Display>& around) { around->on("wheel", {this, &ScrolledList::wheelTurned}); }

    double wheelStep = 20;
    // Holds the rows. Who puts things into it by hand tells how far they go: `setTotal(bottom)`.
    Ref<Display> content;
    Ref<ScrollTrack> bar;

protected:
    // What is left free at both sides of the rows, and before the first and behind the last.
    double sideMargin = 0, endMargin = 0;

private:
    void setLength(double length);
    void wheelTurned(PointerEvent& event);

    double areaWidth = 0, areaHeight = 0, gap = 0;
    bool isAcross = false;
    double length = 0; // up to the end of the last row
    int tileCount = 0;
};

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

    void build(double width, double height, Direction direction = Direction::down, double gap = 0);

    // What is left beside the bar.
    double rowWidth() const;
    // Behind the last one: below it, or right of it in a list that runs across.
    void addRow(const Ref<Display>& row);
    // Tiles of one size fill a line from left to right before they begin the next. In a list that runs
    // across there is one line.
    void addTile(const Ref<Display>& tile, double tileWidth, double tileHeight);
    void clear();

    // How far it is scrolled, to keep that over a redraw.
    double offset() const;
    void setOffset(double offset) { bar->scroll(this->offset() - offset); }
    // Scrolls no further than needed to show one of its rows or tiles.
    void reveal(const Display& row);

    Ref<Display> content; // holds the rows
    Ref<ScrollTrack> bar;

private:
    void setLength(double length);
    void wheelTurned(PointerEvent& event);

    double areaWidth = 0, areaHeight = 0, gap = 0;
    bool isAcross = false;
    double length = 0; // of all that was added
    int tiles = 0;
};

// A list of rows, or a grid of tiles, in a box that can be scrolled.
//
//     auto list = put(*panel, make<ScrolledList>(room.width, room.height), room.x, room.y);
//     for (const auto& entry : entries) list->addRow(row(entry, list->rowWidth()));
//
// For a list of texts in which one row is selected, use a ListBox.
#pragma once

#include "ui/controls/scrollbar.h"

class ScrolledList : public Display {
public:
    enum class Direction { down, across };

    // `gap` is the space between two rows or tiles. `market` gives the scrollbar the store's look, but only
    // if the list scrolls down, not sideways.
    void build(double width, double height, Direction direction = Direction::down, double gap = 0,
               bool market = false);

    // Returns how wide a row can be, so that it fits beside the bar.
    double rowWidth() const;
    // Adds a row below the last one, or to the right of it if the list scrolls sideways. `rowLength` is the
    // row's height in the list, or its width if the list scrolls sideways. If unset, the row's present size
    // is used.
    void addRow(const Ref<Display>& row, std::optional<double> rowLength = {});
    // Adds a tile. All tiles must have the same size. They fill a line from left to right before the next
    // line begins. A list that scrolls sideways has only one line.
    void addTile(const Ref<Display>& tile, double tileWidth, double tileHeight);
    void clear();

    void setTotal(double total);

    // Returns how far the list is scrolled. After a redraw, `setOffset` can scroll it to the same position
    // again.
    double offset() const;
    void setOffset(double offset) { bar->scroll(this->offset() - offset); }
    // Lets the wheel scroll the list also while the pointer is over `around`, such as the panel that contains
    // the list. Without this, the pointer must be over the list.
    void followWheel(const Ref<Display>& around) { around->on("wheel", {this, &ScrolledList::wheelTurned}); }

    double wheelStep = 20;
    // Holds the rows. If you make the content longer without `addRow` or `addTile`, call `setTotal` with its
    // new length.
    Ref<Display> content;
    Ref<ScrollTrack> bar;

protected:
    // `sideMargin` is the free space at both sides of the rows, and `endMargin` the free space before the
    // first row and after the last row.
    double sideMargin = 0, endMargin = 0;

private:
    void setLength(double length);
    void wheelTurned(PointerEvent& event);

    double areaWidth = 0, areaHeight = 0, gap = 0;
    bool isAcross = false;
    double length = 0; // from the start of the content to the end of the last row
    int tileCount = 0;
};

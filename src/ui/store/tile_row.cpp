/*
 * Makes picture tiles work like radio buttons: a click marks one, unmarks the others and then runs
 * the callback given with that tile.
 */
#include "ui/store/tile_row.h"

void TileRow::build(const Rect& box, double tileGap) {
    sideMargin = endMargin = 5;
    ScrolledList::build(box.width, box.height, Direction::across, tileGap);
    moveTo(box.x, box.y);
}

void TileRow::add(const Ref<PictureTile>& tile, const Callback& whenChosen) {
    tile->onClick({this, &TileRow::tileClicked, tile, whenChosen});
    tiles.push_back(tile);
    addRow(tile);
}

void TileRow::choose(const Ref<PictureTile>& tile) {
    // If `tile` isn't in the row, no tile stays marked.
    for (const auto& each : tiles) each->toggle(each == tile);
}

void TileRow::tileClicked(const Ref<PictureTile>& tile, const Callback& whenChosen) {
    choose(tile);
    whenChosen(tile);
}

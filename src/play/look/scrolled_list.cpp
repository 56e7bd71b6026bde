/*
 * Lines up rows or tiles in `content` and tells the bar how long they have become. The bar does
 * the scrolling: the wheel, `setOffset` and `reveal` go through it, and `offset` reads the state
 * back from its rectangle. `build` must run first, because it creates both.
 */
#include "play/look/scrolled_list.h"

void ScrolledList::build(double width, double height, Direction direction, double gapBetween) {
    areaWidth = width;
    areaHeight = height;
    gap = gapBetween;
    isAcross = direction == Direction::across;
    addChild(content = make<Display>());
    // A bar knows its thickness once it is built.
    if (isAcross) {
        bar = make<HorizontalScrollbar>(Ref<Display>(this), content, 0, 0, width, height);
        bar->setY(height - HorizontalScrollbar::SCROLLBAR_HEIGHT);
    } else {
        bar = make<Scrollbar>(Ref<Display>(this), content, 0, 0, width, height);
        bar->setX(rowWidth());
    }
    on("wheel", {this, &ScrolledList::wheelTurned});
    setLength(0);
}

double ScrolledList::rowWidth() const {
    return isAcross ? areaWidth : areaWidth - Scrollbar::SCROLLBAR_WIDTH;
}

void ScrolledList::addRow(const Ref<Display>& row) {
    const double start = length > 0 ? length + gap : 0;
    isAcross ? row->setX(start) : row->setY(start);
    content->addChild(row);
    setLength(start + (isAcross ? row->width() : row->height()));
}

void ScrolledList::addTile(const Ref<Display>& tile, double tileWidth, double tileHeight) {
    // The last tile in a line needs no gap after it, so one gap is added to the width: with 320 of
    // room, tiles of 100 and a gap of 10, 330 / 110 gives 3 columns. A tile wider than the list
    // still gets one column.
    const int columns = isAcross ? tiles + 1 : std::max(1, int((rowWidth() + gap) / (tileWidth + gap)));
    tile->moveTo(tiles % columns * (tileWidth + gap), tiles / columns * (tileHeight + gap));
    ++tiles;
    content->addChild(tile);
    setLength(isAcross ? tile->x() + tileWidth : tile->y() + tileHeight);
}

void ScrolledList::clear() {
    setOffset(0);
    content->removeChildren();
    tiles = 0;
    setLength(0);
}

double ScrolledList::offset() const { return isAcross ? bar->rect().x : bar->rect().y; }

void ScrolledList::reveal(const Display& row) {
    const Rect box = row.measuredInParent();
    const double start = isAcross ? box.x : box.y;
    const double endInView = isAcross ? box.right() - areaWidth : box.bottom() - areaHeight;
    // In a view 100 high, a row from 150 to 180 moves offset 0 to 80 and offset 200 to 150. The
    // start wins if the row is longer than the view.
    setOffset(std::min(start, std::max(offset(), endInView)));
}

// The ground is there for the wheel and the drag, also between the rows.
void ScrolledList::setLength(double newLength) {
    length = newLength;
    content->clearDrawing();
    content->drawRect(
        {0, 0, std::max(areaWidth, isAcross ? length : 0), std::max(areaHeight, isAcross ? 0 : length)},
        {.fill = 0, .opacity = 0});
    bar->setTotal(length);
}

void ScrolledList::wheelTurned(PointerEvent& event) {
    constexpr double STEP = 20;
    // A negative delta scrolls towards the end: -3 raises the offset by 60, if there is room.
    bar->scroll(event.delta * STEP);
    event.stop();
}

#include "ui/controls/scrolled_list.h"

void ScrolledList::build(double width, double height, Direction direction, double gapBetween, bool market) {
    areaWidth = width;
    areaHeight = height;
    gap = gapBetween;
    isAcross = direction == Direction::across;
    addChild(content = make<Display>());
    // Place the bar only after it is built, because its thickness comes from the theme's pictures.
    if (isAcross) {
        bar = make<HorizontalScrollbar>(Ref<Display>(this), content, 0, 0, width, height);
        bar->setY(height - HorizontalScrollbar::SCROLLBAR_HEIGHT);
    } else {
        bar = make<Scrollbar>(Ref<Display>(this), content, 0, 0, width, height, market);
        bar->setX(width - Scrollbar::SCROLLBAR_WIDTH);
    }
    followWheel(Ref<Display>(this));
    setLength(0);
}

double ScrolledList::rowWidth() const {
    return isAcross ? areaWidth : areaWidth - Scrollbar::SCROLLBAR_WIDTH - 2 * sideMargin;
}

void ScrolledList::addRow(const Ref<Display>& row, std::optional<double> rowLength) {
    const double start = length > 0 ? length + gap : endMargin;
    isAcross ? row->moveTo(start, row->y() + sideMargin) : row->moveTo(row->x() + sideMargin, start);
    content->addChild(row);
    setLength(start + rowLength.value_or(isAcross ? row->width() : row->height()));
}

void ScrolledList::addTile(const Ref<Display>& tile, double tileWidth, double tileHeight) {
    const int columns = isAcross ? tileCount + 1 : std::max(1, int((rowWidth() + gap) / (tileWidth + gap)));
    const double across = tileCount % columns * (tileWidth + gap),
                 down = tileCount / columns * (tileHeight + gap);
    tile->moveTo(across + (isAcross ? endMargin : sideMargin), down + (isAcross ? sideMargin : endMargin));
    ++tileCount;
    content->addChild(tile);
    setLength(isAcross ? tile->x() + tileWidth : tile->y() + tileHeight);
}

void ScrolledList::clear() {
    setOffset(0);
    content->removeChildren();
    tileCount = 0;
    setLength(0);
}

double ScrolledList::offset() const { return isAcross ? bar->rect().x : bar->rect().y; }

void ScrolledList::setLength(double newLength) {
    length = newLength;
    content->clearDrawing();
    setTotal(length + endMargin);
}

// Sets the length of the content. Also draws an invisible background, so that the wheel and a drag work
// between the rows too.
//
// This function keeps what was drawn on `content` before. But `addRow`, `addTile` and `clear` erase it, so
// call them before you draw on `content`.
void ScrolledList::setTotal(double total) {
    content->drawRect(
        {0, 0, std::max(areaWidth, isAcross ? total : 0), std::max(areaHeight, isAcross ? 0 : total)},
        {.fill = 0, .opacity = 0});
    bar->setTotal(total);
}

// Scrolls the list, and keeps the wheel from also scrolling the page around it, unless the list has nothing
// to scroll.
void ScrolledList::wheelTurned(PointerEvent& event) {
    bar->scroll(event.delta * wheelStep);
    if (bar->isActive()) event.stop();
}

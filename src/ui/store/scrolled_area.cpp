/*
 * Gives a scrolled list its margins, its dark plate, a frame for the chosen row and a notice for
 * an empty list. The frame is added to `content`, as a neighbour of the rows, so it scrolls with
 * them, and `choose` needs a row that is already in the list.
 */
#include "ui/store/scrolled_area.h"

#include "ui/controls/store_ui.h"

using namespace StoreUI;

namespace {

constexpr double SIDE = 5;

} // namespace

void ScrolledArea::build(const Rect& box, double rowGap, bool hasPlate) {
    sideMargin = SIDE;
    endMargin = rowGap;
    ScrolledList::build(box.width, box.height, Direction::down, rowGap, true);
    moveTo(box.x, box.y);
    area = {0, 0, box.width, box.height};
    if (hasPlate) drawRoundRect(area, CORNER, {.fill = 0, .opacity = 0.3});
}

void ScrolledArea::sayIfEmpty(const Text& words) {
    if (content->children().empty()) printNotice(Ref<Display>(this), words, area);
}

void ScrolledArea::choose(const Ref<Display>& row) {
    if (frame) std::exchange(frame, {})->removeFromParent();
    if (!row) return;
    frame = make<Display>();
    frame->name = "chosen";
    // The frame lies over the row, and must let clicks through to it.
    frame->mouseEnabled = false;
    frame->drawRoundRect(row->measuredInParent().grown(-1), CORNER - 1,
                         {.line = 0xFF2222, .lineWidth = 2, .lineOpacity = 0.8});
    content->addChild(frame);
}

Ref<Display> ScrolledArea::textRow(const Text& text, double width, double height, const Callback& onClick) {
    auto row = make<Display>();
    // The name keeps the whole text, even if the printed line is shortened: a row 300 wide leaves
    // 290 for it.
    row->name = text;
    row->drawRoundRect({0, 0, width, height}, CORNER, {.fill = HeaderButton::uiTitleBar});
    auto words = font(TextLibrary::NORMAL, 0xFFFFFF);
    words->print(row, shortened(text, words, width - 2 * SIDE), SIDE, (height - words->lineHeight()) / 2);
    if (!onClick) return row;
    makeClickable(row, onClick);
    return row;
}

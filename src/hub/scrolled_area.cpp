/*
 * Stacks rows from top to bottom in one content display that a scrollbar moves. `bottom` is where
 * the next row goes, and each added row pushes it down and tells the scrollbar the new total.
 */
#include "hub/scrolled_area.h"

#include "hub/store_look.h"
#include "ui/controls/cursor_control.h"

using namespace StoreLook;

namespace {

constexpr double SIDE = 5, WHEEL_STEP = 20;

} // namespace

void ScrolledArea::build(const Rect& box, double rowGap, bool hasPlate) {
    areaWidth = box.width;
    // With a gap of 5 and rows 30 high, the first row is at 5 and the second at 40.
    bottom = gap = rowGap;
    moveTo(box.x, box.y);
    // Also without a plate the wheel finds it between the rows.
    drawRoundRect({0, 0, box.width, box.height}, CORNER, {.fill = 0, .opacity = hasPlate ? 0.3 : 0});
    content = make<Display>();
    addChild(content);
    scrollbar = make<Scrollbar>(Ref<Display>(this), content, 0, 0, box.width, box.height, true);
    scrollbar->setX(box.width - Scrollbar::SCROLLBAR_WIDTH);
    on("wheel", {this, &ScrolledArea::wheelTurned});
}

double ScrolledArea::rowWidth() const { return areaWidth - Scrollbar::SCROLLBAR_WIDTH - 2 * SIDE; }

void ScrolledArea::addRow(const Ref<Display>& row, std::optional<double> height) {
    row->moveTo(SIDE, bottom);
    content->addChild(row);
    bottom += height.value_or(row->height()) + gap;
    scrollbar->setTotal(bottom);
}

void ScrolledArea::choose(const Ref<Display>& row) {
    // Emptying `frame` while removing it means that no old frame is remembered if `row` is empty.
    if (frame) std::exchange(frame, {})->removeFromParent();
    if (!row) return;
    frame = make<Display>();
    frame->name = "chosen";
    // The frame lies over the row, and must not catch the clicks meant for it.
    frame->mouseEnabled = false;
    frame->drawRoundRect(row->measuredInParent().grown(-1), CORNER - 1,
                         {.line = 0xFF2222, .lineWidth = 2, .lineOpacity = 0.8});
    content->addChild(frame);
}

void ScrolledArea::followWheel(const Ref<Display>& around) {
    // Only one of the two displays may listen. Otherwise one turn of the wheel over the list could
    // scroll it twice.
    off("wheel", {this, &ScrolledArea::wheelTurned});
    around->on("wheel", {this, &ScrolledArea::wheelTurned});
}

void ScrolledArea::wheelTurned(PointerEvent& event) { scrollbar->scroll(event.delta * WHEEL_STEP); }

Ref<Display> ScrolledArea::textRow(const Text& text, double width, double height, const Call& onClick) {
    auto row = make<Display>();
    row->name = text;
    row->drawRoundRect({0, 0, width, height}, CORNER, {.fill = HeaderButton::uiTitleBar});
    auto words = font(TextLibrary::NORMAL, 0xFFFFFF);
    // Only the printed words are shortened. The row's name keeps the full text.
    words->print(row, shortened(text, words, width - 2 * SIDE), SIDE, (height - words->lineHeight()) / 2);
    if (!onClick) return row;
    row->on("click", onClick);
    showButtonCursor(row);
    return row;
}

/*
 * Draws a red frame around a furnishing's slot and lets the pointer and the buttons change the
 * furnishing's placement. A press on its picture starts a drag, moves shift only the picture, and
 * the release writes the final position into the placement. The size buttons change the placement
 * first and then have the room draw the furnishing again. The press handler sits on the room and
 * not on this display, so done() has to take it off before the display goes.
 */
#include "sleuths/screens/office/positioning.h"

#include "platform/stage.h"
#include "sleuths/screens/office/office_ui.h"
#include "sleuths/ui/sleuth_ui.h"
#include "text/common_texts.h"

using namespace StoreUI;
using namespace SleuthUI;

namespace {

constexpr double STEP = 0.02, SMALLEST = 0.1;

} // namespace

void Positioning::build(const Ref<FurnishedRoom>& shownRoom, const Ref<Furnishing>& chosen, double width,
                        double height, const Callback& onChange) {
    name = "positioning";
    room = shownRoom;
    furnishing = chosen;
    whenChanged = onChange;
    // The furnishing must be in a slot of this room, because the result of slotOf() is
    // dereferenced here.
    bounds = boxOf(*room->slotOf(*furnishing));
    // The frame lies over the furnishing. If it took the pointer, presses would land on it and not
    // on the picture in the room.
    mouseEnabled = false;
    drawRect(room->onScreen(bounds), {.line = 0xFF0000, .lineWidth = 2});
    addButtons(room->onScreen(bounds), width, height);
    room->on("press", {this, &Positioning::pressed});
}

void Positioning::addButtons(const Rect& frame, double width, double height) {
    constexpr double FOR_A_FINGER = 32;
    const double buttonWidth = 0.1 * width, buttonHeight = 0.075 * height,
                 side = std::max(FOR_A_FINGER, 0.025 * width);
    // Keep each button on the screen, even if the red frame is at the edge.
    auto add = [&](const Ref<Button>& button, Point at) {
        put(*this, button, std::clamp(at.x, 0.0, width - button->width()),
            std::clamp(at.y, OfficeUI::BAR_HEIGHT, height - button->height()));
    };
    // The button goes one button height below the frame, or directly above the frame if that
    // doesn't fit. With a height of 600, buttons of 45 and a frame that ends at 520, 520 + 90 is
    // more than 600, so it goes above.
    add(dialogButton(TextIDs::Done, buttonWidth, buttonHeight, {this, &Positioning::done}),
        {frame.x, frame.bottom() + 2 * buttonHeight > height ? frame.y - buttonHeight
                                                             : frame.bottom() + buttonHeight});
    const double y = frame.y + (frame.height - side) / 2;
    Point minus{frame.x - 2 * side, y}, plus{frame.right() + side, y};
    // Without space to the right of the frame, "+" goes under "-", with a gap of one button
    // between them.
    if (plus.x + side > width) plus = {minus.x, y + 2 * side};
    // If "+" would end below the screen, both buttons go above the frame, side by side.
    if (plus.y + side > height) {
        plus.y = frame.y - side;
        minus = {plus.x - 2 * side, plus.y};
    }
    add(signButton("-", side, {this, &Positioning::shrink}), minus);
    add(signButton("+", side, {this, &Positioning::enlarge}), plus);
}

void Positioning::pressed(PointerEvent& event) {
    if (event.target != room->pictureOf(*furnishing)) return;
    const Point at = event.in(*room);
    grip = {at.x - event.target->x(), at.y - event.target->y()};
    // The stage reports the moves, so the drag goes on when the pointer is faster than the picture
    // and leaves it.
    stage->on("move", {this, &Positioning::dragged});
    stage->on("release", {this, &Positioning::released});
}

// Moves the furnishing with the pointer, but not out of the red frame.
void Positioning::dragged(PointerEvent& event) {
    const auto picture = room->pictureOf(*furnishing);
    if (!picture) return;
    const Point at = event.in(*room);
    // With bounds from 100 to 300 and a picture 80 wide, x stays between 100 and 220. The upper
    // limit is applied last, so it wins if the picture is wider than the bounds; std::clamp
    // doesn't allow such limits.
    picture->moveTo(std::min(std::max(at.x - grip.x, bounds.x), bounds.right() - picture->width()),
                    std::min(std::max(at.y - grip.y, bounds.y), bounds.bottom() - picture->height()));
}

void Positioning::released(PointerEvent& event) {
    stage->off("move", {this, &Positioning::dragged});
    stage->off("release", {this, &Positioning::released});
    // Moves the picture to the point of release first, because the placement is read from the
    // picture below.
    dragged(event);
    const auto picture = room->pictureOf(*furnishing);
    if (!picture) return;
    placementOf(*furnishing)->X = picture->x();
    placementOf(*furnishing)->Y = picture->y();
    whenChanged(furnishing);
}

void Positioning::shrink() {
    if (placementOf(*furnishing)->Scale > SMALLEST) scaleBy(-STEP);
}

void Positioning::enlarge() {
    constexpr double NEARLY = 1e-6; // tolerance for rounding errors
    const auto picture = room->pictureOf(*furnishing);
    // Both sides must still have space. The tolerance counts a picture that fills the frame,
    // except for a rounding error, as full.
    if (picture && picture->width() + NEARLY < bounds.width && picture->height() + NEARLY < bounds.height)
        scaleBy(STEP);
}

void Positioning::scaleBy(double step) {
    placementOf(*furnishing)->Scale += step;
    room->draw(furnishing);
    whenChanged(furnishing);
}

void Positioning::done() {
    room->off("press", {this, &Positioning::pressed});
    whenChanged(furnishing);
    removeFromParent();
}

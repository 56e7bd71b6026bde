// How the time band moves: to the current event, by its pan buttons, by a drag with a glide behind it, and by
// the overview.
#include "play/journal/timeline.h"

#include "core/global.h"
#include "core/lifetime.h"
#include "platform/tween.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/scrollbar.h"

namespace {

constexpr double FRAME = 1000 / 60.0, TWEEN_TIME = 0.75;
// In a frame the band moves by the pointer's way from its press, divided by a number that grows in the glide.
constexpr double INITIAL_DRAG_SPEED = 10, SLOWING = 0.5, SLOWEST = 30;

// The minute that was in the middle of a band that has just been taken away, if the player had moved it from
// the current event.
OfPlay<std::optional<double>> movedTo;
void forgetMove() { movedTo = {}; }

double minuteOf(std::chrono::local_days day) {
    return double(std::chrono::minutes(day.time_since_epoch()).count());
}

} // namespace

// A band that is shorter than the view ends at its right edge.
void Timeline::moveBand(double wanted) {
    timelineBand->setX(std::max(std::min(wanted, 0.0), area.width - times.length));
    navigateBox->setX(-position() * overviewWidth() / times.length);
    drawPartInView();
    placeDayLabels();
}

// A mark whose middle is in view leaves the band where it is, unless that is at its very start. Without such
// a mark the band goes to its start.
void Timeline::focusOn(size_t place) {
    endPan();
    if (rowsBar) rowsBar->scrollToTop();
    if (place >= times.spans.size()) return moveBand(0);
    const double target = middleOn(place);
    moveBand(position() == 0 || std::abs(target - position()) >= area.width / 2 ? target : position());
    if (movedTo) moveBand(area.width / 2 - *movedTo + minuteOf(times.firstDay));
    // Its row comes up over the hours.
    if (rowsBar) rowsBar->scroll(std::min(0.0, 0.83 * area.height - rowTop(place + 1)));
}

// The position with a mark in the middle.
double Timeline::middleOn(size_t place) const {
    const auto& span = times.spans[place];
    return -std::round(span.x + span.width / 2 - area.width / 2);
}

// Where it is only drawn anew, the next band goes on there.
void Timeline::rememberMove() {
    const size_t place = placeOf(currentEventID);
    if (place >= times.spans.size() || std::abs(middleOn(place) - position()) < area.width / 2) return;
    movedTo = area.width / 2 - position() + minuteOf(times.firstDay);
    after(0, {&forgetMove});
}

// --- the pan buttons ---

// 1 is towards the start.
void Timeline::shiftTimeline(int direction) {
    const double target =
        std::max(std::min(position() + direction * area.width, 0.0), area.width - times.length);
    isPanning = true;
    dragOffset = 0;
    tween(timelineBand, Property::x, position(), target, TWEEN_TIME, Easing::strongOut,
          {this, &Timeline::endPan});
    startFrames();
}

void Timeline::endPan() {
    stopTweens(timelineBand);
    isPanning = false;
}

// --- dragging ---

void Timeline::dragTimeline(PointerEvent& event) {
    endPan();
    isDragging = true;
    dragSpeed = INITIAL_DRAG_SPEED;
    pressX = event.stagePoint.x;
    draggedToY = event.stagePoint.y;
    dragOffset = 0;
    Global::stage->on("release", {this, &Timeline::released});
    startFrames();
}

void Timeline::startFrames() {
    if (!isMoving()) frames = every(FRAME, {this, &Timeline::timelinePosition});
}

void Timeline::timelinePosition() {
    const Point pointer = Global::stage->pointerPlace();
    // A finger has no wheel for the rows.
    if (isDragging && rowsBar && Fingertip::isTouch)
        rowsBar->scroll(pointer.y - std::exchange(draggedToY, pointer.y));
    if (isDragging)
        dragOffset = pointer.x - pressX;
    else if (dragSpeed > SLOWEST)
        dragOffset = 0;
    else
        dragSpeed += SLOWING;
    moveBand(position() + (dragOffset == 0 ? 0 : dragOffset / dragSpeed));
    if (!isDragging && !isPanning && dragOffset == 0) frames->stop();
}

void Timeline::startOverviewDrag() {
    endPan();
    dragOffset = 0;
    isOverviewDragged = true;
    CursorControl::changeCursorType("move");
    Global::stage->on("release", {this, &Timeline::released});
}

// The box comes to lie round the pointer.
void Timeline::dragOverview(PointerEvent& event) {
    if (isOverviewDragged)
        moveBand(std::round(area.width / 2 - event.in(*zoomTimeline).x * times.length / overviewWidth()));
}

// Heard on the stage: a drag that ends beside the band would else go on for ever.
void Timeline::released(PointerEvent& event) {
    Global::stage->off("release", {this, &Timeline::released});
    if (event.target == zoomTimeline) dragOverview(event);
    if (isOverviewDragged) CursorControl::resetCursorToDefault();
    isDragging = isOverviewDragged = false;
}

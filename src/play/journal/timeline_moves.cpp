// Everything that moves the timeline: choosing an event, the pan buttons, dragging the timeline, and dragging
// on the overview below it.
#include "play/journal/timeline.h"

#include "core/global.h"
#include "core/lifetime.h"
#include "platform/tween.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/scrollbar.h"

namespace {

constexpr double FRAME = 1000 / 60.0, TWEEN_TIME = 0.75;
// How fast a dragged timeline moves. In each frame, it moves by the distance between the pointer and the
// place of the press, divided by INITIAL_DRAG_SPEED. After the release, the divisor grows by SLOWING in each
// frame, so the timeline gets slower. When the divisor is above SLOWEST, the timeline stops.
constexpr double INITIAL_DRAG_SPEED = 10, SLOWING = 0.5, SLOWEST = 30;

// The time that was in the middle of the timeline before the events screen was redrawn, in minutes since
// 1970. The redrawn timeline shows this time again. Empty if the current event was in view: the redrawn
// timeline then shows this event. `forgetMove` resets the variable a moment later, because an events screen
// that the player opens later must show the current event, too.
OfPlay<std::optional<double>> timeBeforeRedraw;
void forgetMove() { timeBeforeRedraw = {}; }

double minuteOf(std::chrono::local_days day) {
    return double(std::chrono::minutes(day.time_since_epoch()).count());
}

} // namespace

// Moves the part of the timeline that shows the days and events, but not beyond its start or its end. If this
// part is shorter than the view, it ends at the view's right edge.
void Timeline::moveBand(double wanted) {
    timelineBand->setX(std::max(std::min(wanted, 0.0), area.width - times.length));
    navigateBox->setX(-position() * overviewWidth() / times.length);
    drawPartInView();
    placeDayLabels();
}

// Brings the mark of an event into view. If there is no mark with this index, moves the timeline to its
// start.
void Timeline::focusOn(size_t index) {
    endPan();
    if (rowsBar) rowsBar->scrollToTop();
    if (index >= times.spans.size()) return moveBand(0);
    const double target = centredPosition(index);
    // Centre the mark if its middle is out of view, or if the timeline is at its start. The player has
    // probably not moved the timeline yet then.
    moveBand(position() == 0 || std::abs(target - position()) >= area.width / 2 ? target : position());
    // If `timeBeforeRedraw` is set, the events screen has just been redrawn. Then move to the time that was
    // in the middle of the view before, not to the event's mark.
    if (timeBeforeRedraw) moveBand(area.width / 2 - *timeBeforeRedraw + minuteOf(times.firstDay));
    // If necessary, scroll the rows up until the event's mark is higher up than the names of the hours.
    if (rowsBar) rowsBar->scroll(std::min(0.0, 0.83 * area.height - rowTop(index + 1)));
}

// Returns the x position that `timelineBand`, the moving part of the timeline, must have so that the event
// `times.spans[index]` is in the middle of the view.
double Timeline::centredPosition(size_t index) const {
    const auto& span = times.spans[index];
    return -std::round(span.x + span.width / 2 - area.width / 2);
}

// If the mark of the current event is out of view, remembers for a moment which time is in the middle of the
// view. If the timeline closes only to be redrawn, the new one then moves to this time, not to the mark.
void Timeline::rememberMove() {
    const size_t index = indexOf(currentEventID);
    if (index >= times.spans.size()) return;
    const bool isEventInView = std::abs(centredPosition(index) - position()) < area.width / 2;
    if (isEventInView) return;
    timeBeforeRedraw = area.width / 2 - position() + minuteOf(times.firstDay);
    after(0, {&forgetMove});
}

// --- the pan buttons ---

// Moves the timeline by the width of its view. The player then sees earlier times if `direction` is 1, and
// later times if it is -1.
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
    // Let a finger scroll the rows as well, because it has no wheel.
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

// Moves the timeline while the player drags on its overview, a small picture of the whole timeline. The time
// at the pointer comes to the middle of the view, unless it is too close to the timeline's start or end.
void Timeline::dragOverview(PointerEvent& event) {
    if (isOverviewDragged)
        moveBand(std::round(area.width / 2 - event.in(*zoomTimeline).x * times.length / overviewWidth()));
}

// Ends a drag. This listens to the stage, because the pointer may have left the timeline meanwhile.
void Timeline::released(PointerEvent& event) {
    Global::stage->off("release", {this, &Timeline::released});
    if (event.target == zoomTimeline) dragOverview(event);
    if (isOverviewDragged) CursorControl::resetCursorToDefault();
    isDragging = isOverviewDragged = false;
}

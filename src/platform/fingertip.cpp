#include "platform/fingertip.h"

#include <numbers>

namespace {

using Fingertip::SIZE;

// To find a small control near a touch, `targetAt` tries points in eight directions, on rings around the
// touch.
constexpr int RINGS = 5, DIRECTIONS = 8;
constexpr double RING_GAP = 3;

bool isControl(const Display& display) {
    return display.hears("click") || display.hears("press") || display.hears("over");
}

// Finds the control to which `display` belongs. Returns the control's rectangle on the stage if its width or
// its height is less than `length`. Returns nothing for a larger control, or if there is no control.
std::optional<Rect> controlSmallerThan(double length, Ref<Display> display) {
    while (display->parent && !isControl(*display)) display = display->parent;
    if (!display->parent) return {};
    const Rect box = display->measuredOnStage();
    return std::min(box.width, box.height) < length ? std::optional(box) : std::nullopt;
}

bool reaches(const Rect& control, Point place) {
    return std::abs(control.x + control.width / 2 - place.x) <= std::max(control.width, SIZE) / 2 &&
           std::abs(control.y + control.height / 2 - place.y) <= std::max(control.height, SIZE) / 2;
}

} // namespace

Ref<Display> Fingertip::targetAt(Point place, const std::function<Ref<Display>(Point)>& hitAt) {
    const Ref<Display> touched = hitAt(place);
    if (!isTouch || controlSmallerThan(2 * SIZE, touched)) return touched;
    for (int ring = 1; ring <= RINGS; ++ring)
        for (int direction = 0; direction < DIRECTIONS; ++direction) {
            const double way = ring * RING_GAP, angle = 2 * std::numbers::pi * direction / DIRECTIONS;
            const auto near = hitAt({place.x + way * std::cos(angle), place.y + way * std::sin(angle)});
            if (auto control = controlSmallerThan(SIZE, near); control && reaches(*control, place))
                return near;
        }
    return touched;
}

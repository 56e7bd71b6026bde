/*
 * Finds the displays that react to clicks or to the pointer, and probes how far from the middle of
 * each one a touch still reaches it. The probes ask the stage what lies at a point, instead of
 * trusting the control's box, because another display can cover a part of it. `check` can run
 * again and again as the screen changes: `seen` saves repeated measuring, and `reported` keeps a
 * control from failing the test twice.
 */
#include "tests/support/touch_areas.h"

#include "tests/support/words_on.h"
#include "ui/controls/text_link.h"

#include <gtest/gtest.h>

namespace {

constexpr double SMALLEST = 40;

// Converts all four corners, so that the box also fits if the display is scaled or turned on the
// stage.
Rect boxOnStage(const Display& display, const Rect& own) {
    Extent corners;
    for (double x : {own.x, own.right()})
        for (double y : {own.y, own.bottom()}) corners.add(display.toStage({x, y}));
    return corners.box();
}

// Compares the box, which is in stage units, with the clipped area of each display above the
// control. The extra unit on each side allows for rounding. Two opposite corners are enough, as
// both boxes are upright.
bool isPartlyHidden(const Display& control, const Rect& box) {
    for (Ref<Display> above = control.parent; above; above = above->parent) {
        if (!above->clip()) continue;
        const Rect view = boxOnStage(*above, *above->clip()).grown(1);
        if (!view.contains({box.x, box.y}) || !view.contains({box.right(), box.bottom()})) return true;
    }
    return false;
}

// Begins with the control itself, so the map container is left out as well as its contents. The
// stage is no control, either.
bool isLeftOut(const Ref<Display>& control) {
    for (Ref<Display> above = control; above; above = above->parent)
        if (above->name == "mapContainer") return true;
    return as<TextLink>(control) || as<Stage>(control);
}

// Returns the width of the area in which the control can be touched, or the height if `direction` is {0, 1}.
// Measures along a line through `middle`. Returns at most `SMALLEST`, even if the area is larger.
double touchableLength(Stage& stage, const Display& control, Point middle, Point direction) {
    // Goes outward from the middle in steps of 1, first one way and then the other, and stops each
    // way at the first point that misses the control. A part beyond a gap therefore doesn't count.
    constexpr double STEP = 1;
    double length = 0;
    for (double way : {-STEP, STEP})
        for (double at = way; std::abs(at) <= SMALLEST && length < SMALLEST; at += way) {
            const auto there = displayAt(stage, {middle.x + at * direction.x, middle.y + at * direction.y});
            if (!control.contains(there.get())) break;
            length += STEP;
        }
    return length;
}

// Describes a control by its name, the start of its words and the names above it, such as: ok
// "Yes" < dialog. Controls with the same description are reported only once.
std::string pathOf(Ref<Display> control) {
    std::string path = control->name.str() + " \"" + wordsOn(control).substr(0, 40) + "\"";
    for (Ref<Display> above = control->parent; above; above = above->parent)
        if (above->name.isSet() && !above->name.empty()) path += " < " + above->name.str();
    return path;
}

} // namespace

void TouchAreas::check(Game& game) {
    Stage& stage = *game.stage;
    const Rect window{0, 0, stage.stageWidth, stage.stageHeight};
    for (const auto& control : all<Display>(game.stage)) {
        if (!control->stage || !(control->hears("click") || control->hears("over")) || isLeftOut(control) ||
            !isInSight(control))
            continue;
        const Rect box = control->measuredOnStage();
        const Point middle = box.middle();
        // A control whose middle is outside the window would be probed at the wrong place.
        if (!window.contains(middle) || isPartlyHidden(*control, box)) continue;
        if (!control->contains(displayAt(stage, middle).get())) continue; // another display covers it
        // Measure each control only once in each place.
        const std::string name = pathOf(control);
        const auto at = name + textOf(std::round(box.x)).str() + "," + textOf(std::round(box.y)).str();
        // Controls that were skipped above aren't in `seen`, so a later call measures them once
        // they are uncovered or scrolled into view.
        if (!seen.insert(at).second) continue;
        const double across = touchableLength(stage, *control, middle, {1, 0}),
                     down = touchableLength(stage, *control, middle, {0, 1});
        // A control of exactly 40 units reaches 20 to each side. If its edges don't count, the
        // probes find 19 + 19 = 38, which must still pass.
        if (std::min(across, down) < SMALLEST - 2 && reported.insert(name).second)
            ADD_FAILURE() << name << " takes touches in " << across << " by " << down << " units, and is "
                          << box.width << " by " << box.height << " at " << box.x << ", " << box.y;
    }
    stage.pointerLeft();
}

/*
 * Finds the display under a point by noting which target a right press on the stage reaches.
 */
#include "tests/support/on_stage.h"

namespace {

Weak<Display> pressed;
void note(Event& event) { pressed = event.target; }

} // namespace

Ref<Display> displayAt(Stage& stage, Point place) {
    stage.on("rightPress", {&note});
    stage.pointerPressed(place, true);
    stage.off("rightPress", {&note});
    return pressed;
}

// Functions that find displays on the stage and click them, for tests and benchmarks.
#pragma once

#include "platform/stage.h"

// Returns all displays of a class that are inside `display`, from bottom to top.
template <class T> std::vector<Ref<T>> all(const Ref<Display>& display) {
    std::vector<Ref<T>> found;
    for (const auto& child : display->children()) {
        if (auto one = as<T>(child)) found.push_back(one);
        for (const auto& below : all<T>(child)) found.push_back(below);
    }
    return found;
}

// Returns whether `display` and all displays that contain it are visible.
inline bool isInSight(Ref<Display> display) {
    for (; display; display = display->parent)
        if (!display->isVisible()) return false;
    return true;
}

// Returns the topmost visible display with this name. Empty if there is none.
inline Ref<Display> topmostNamed(const Ref<Display>& below, const Text& name) {
    Ref<Display> found;
    for (const auto& display : all<Display>(below))
        if (display->name == name && isInSight(display)) found = display;
    return found;
}

inline Point middleOnStage(const Ref<Display>& display) { return display->measuredOnStage().middle(); }

// Returns the display that a click at this place would hit, or the stage if there is none. To find out,
// presses the right mouse button there, because the left one could start something.
Ref<Display> displayAt(Stage& stage, Point place);

inline void pressAndRelease(Stage& stage, Point place) {
    stage.pointerMoved(place);
    stage.pointerPressed(place);
    stage.pointerReleased(place);
}

// Clicks a place. However soon this click follows another, it counts as a new one.
inline void clickOnce(Stage& stage, Point place) {
    stage.forgetClick();
    pressAndRelease(stage, place);
}

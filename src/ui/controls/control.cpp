/*
 * Turns focus, pointer and key events into calls of the `on...` functions of a subclass. Focus
 * that enters the control runs `setActive`, which connects the key and wheel handlers, and focus
 * that leaves disconnects them. A click or `setActive(true)` also pulls the focus in if it is
 * outside.
 */
#include "ui/controls/control.h"

#include "platform/stage.h"

void Control::build(double x, double y, double width, double height) {
    moveTo(x, y);
    controlWidth = width;
    controlHeight = height;
    setActive(false);
    on("focusIn", {this, &Control::focusCame});
    on("focusOut", {this, &Control::focusLeft});
    on("click", {this, &Control::clicked});
    on("over", {this, &Control::onMouseOver});
    on("out", {this, &Control::onMouseOut});
    on("added", {this, &Control::wasAdded});
}

void Control::setActive(bool active) {
    isActive = active;
    if (active) {
        on("keyDown", {this, &Control::onKeyDown});
        on("wheel", {this, &Control::onMouseWheel});
        if (stage && !isPart(stage->focus().get())) stage->setFocus(Ref<Display>(this));
    } else {
        off("keyDown", {this, &Control::onKeyDown});
        off("wheel", {this, &Control::onMouseWheel});
    }
    onActive();
}

void Control::setTabIndex(int index) {
    tabIndex = index;
    tabEnabled = true;
}

void Control::setColour(int newColour, double newAlpha) {
    colour = newColour;
    controlAlpha = newAlpha;
    onRender();
}

void Control::setBackgroundColour(int newColour, double newAlpha) {
    backgroundColour = newColour;
    backgroundAlpha = newAlpha;
    onRender();
}

// Focus that only moves from one part of the control to another leaves it active.
void Control::focusLeft(FocusEvent& event) {
    if (!isPart(event.related.get())) setActive(false);
}

void Control::clicked(PointerEvent& event) {
    if (stage && !isPart(stage->focus().get())) stage->setFocus(Ref<Display>(this));
    onMouseClick(event);
}

// Skips "added" events with another target, such as a child that `onRender` itself has added,
// which could otherwise start the drawing again.
void Control::wasAdded(Event& event) {
    if (event.target == this) onRender();
}

// The base of the client's own widgets that take the focus: inputs, lists, scrolled texts. An active one has
// the focus and hears keys and the wheel; the others don't.
#pragma once

#include "platform/display.h"

class Control : public Display {
public:
    // A widget calls this first in its own `build`. The hooks run from then on, with its fields as declared.
    void build(double x = 0, double y = 0, double width = 0, double height = 0);

    double controlWidth = 0, controlHeight = 0; // what it lays itself out in

    bool active() const { return isActive; }
    void setActive(bool active);
    // Its place in the order of the Tab key.
    void setTabIndex(int index);

    void setColour(int newColour, double newAlpha = 1);
    void setBackgroundColour(int newColour, double newAlpha = 1);

protected:
    int colour = 0x000000, backgroundColour = 0xFFFFFF;
    double controlAlpha = 1, backgroundAlpha = 1;

    virtual void onRender() {} // draws it anew; also whenever it is put on a display
    virtual void onActive() {} // after each change of `active`, and once while it is built
    virtual void onMouseClick(PointerEvent&) {}
    virtual void onMouseOver(PointerEvent&) {}
    virtual void onMouseOut(PointerEvent&) {}
    virtual void onMouseWheel(PointerEvent&) {}
    virtual void onKeyDown(KeyEvent&) {}
    // Wherever the pointer is, for the current control of ControlManager alone.
    virtual void onMouseMove(PointerEvent&) {}
    virtual void onMouseDown(PointerEvent&) {}
    virtual void onMouseUp(PointerEvent&) {}

    // It is active while one of these displays has the focus.
    virtual bool isPart(const Display* display) const { return contains(display); }

private:
    friend class ControlManager;

    void focusCame() { setActive(true); }
    void focusLeft(FocusEvent& event);
    void clicked(PointerEvent& event);
    void wasAdded(Event& event);

    bool isActive = false;
};

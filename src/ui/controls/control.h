// The base class of controls that can have the keyboard focus, such as text inputs and lists.
//
// The control with the focus is active: it gets the key presses, and the wheel while the pointer is over it.
// A subclass overrides the `on...` functions that it needs.
#pragma once

#include "platform/display.h"

class Control : public Display {
public:
    // Call this function in the `build` of a subclass. First set the fields that the subclass uses in
    // `onActive`, because this function already runs `onActive`.
    void build(double x = 0, double y = 0, double width = 0, double height = 0);

    double controlWidth = 0, controlHeight = 0; // size without parts that stick out, such as an open list

    bool active() const { return isActive; }
    void setActive(bool active);
    // Lets the Tab key reach the control. Tab goes from lower to higher numbers.
    void setTabIndex(int index);

    void setColour(int newColour, double newAlpha = 1);
    void setBackgroundColour(int newColour, double newAlpha = 1);

protected:
    int colour = 0x000000, backgroundColour = 0xFFFFFF;
    double controlAlpha = 1, backgroundAlpha = 1;

    virtual void onRender() {} // draws the control; also runs when the control is added to a display
    virtual void onActive() {} // runs at each call of setActive, so also once in `build`
    virtual void onMouseClick(PointerEvent&) {}
    virtual void onMouseOver(PointerEvent&) {}
    virtual void onMouseOut(PointerEvent&) {}
    virtual void onMouseWheel(PointerEvent&) {}
    virtual void onKeyDown(KeyEvent&) {}
    // Only one control gets these three events: the one that `ControlManager::switchActive` has chosen. It
    // gets them wherever the pointer is on the stage.
    virtual void onMouseMove(PointerEvent&) {}
    virtual void onMouseDown(PointerEvent&) {}
    virtual void onMouseUp(PointerEvent&) {}

    // Returns whether a display belongs to this control. The control is active while one of its displays has
    // the focus.
    virtual bool isPart(const Display* display) const { return contains(display); }

private:
    friend class ControlManager;

    void focusCame() { setActive(true); }
    void focusLeft(FocusEvent& event);
    void clicked(PointerEvent& event);
    void wasAdded(Event& event);

    bool isActive = false;
};
